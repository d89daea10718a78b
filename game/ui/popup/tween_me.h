#pragma once

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <functional>

namespace orbrush {

class CanvasGroup;

/// Brings something of a canvas on screen and away again: it slides in from a side, grows, or fades in.
///
///     <TweenMe showEffect="FromBottom" enableTweenType="out-back" showOnEnable="true"/>
class TweenMe : public Component {
public:
    enum ShowEffect { None, FromLeft, FromRight, FromUp, FromBottom, Scale0to1, ScaleCustom, Alpha };
    /// The axes that Scale0to1 grows along.
    enum ScaleDimension { ALL, X, Y, Z };
    using Action = std::function<void()>;

    Ref<Object> tweenObject; // what moves; its own object unless set
    ShowEffect showEffect = None;
    ScaleDimension scaleDimension = ALL;
    bool timeIndependent = true; // in real time
    float offsetTween = 0;       // how much further than its own size it slides
    float showTime = 0.4f, closeTime = 0.3f;
    bool startPositionCanChange = false; // rests wherever it stands when it is shown
    bool showOnEnable = false;
    float showDelay = 0;
    Curve enableTweenType, disableTweenType;
    Vec3 startScale{0, 0, 0}, endScale{0, 0, 0}; // of ScaleCustom

    virtual void Init();
    /// Brings it on screen. What was never active before comes a frame later.
    virtual void Show(Action onComplete = nullptr);
    virtual void Close(Action onClose = nullptr);
    virtual void CloseDisable(); // takes it away and switches it off
    /// Gives it another place to rest; when it is seen, it comes in anew.
    void SetOriginalPos(Vec2 position);
    void CancelTween() { tween.Cancel(); }
    Vec3 GetScale() const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { CancelTween(); }
    static void Describe(Members& members);

protected:
    bool isInited = false;

private:
    void ShowPlain() { Show(); }
    void ClosePlain() { Close(); }
    TweenHandle StartShowing();
    TweenHandle StartClosing();
    TweenHandle Grow(Vec3 from, Vec3 to, float seconds);
    TweenHandle Slide(Vec2 from, Vec2 to, float seconds);
    TweenHandle Fade(float from, float to, float seconds);
    Vec2 SlideStart() const;

    Ref<CanvasGroup> group;
    Vec2 origLocalPos; // where it rests
    Vec2 startingPos;  // where a slide begins and ends
    TweenHandle tween;
    int lastRequest = 0; // a late show gives way to what was asked for since
};

EnumNames NamesOf(TweenMe::ShowEffect);
EnumNames NamesOf(TweenMe::ScaleDimension);
/// What ScaleDimension starts from: flat along its axis.
Vec3 FlatScale(TweenMe::ScaleDimension dimension);

} // namespace orbrush
