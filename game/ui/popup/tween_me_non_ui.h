#pragma once

#include "game/ui/popup/tween_me.h"

namespace orbrush {

/// What TweenMe is to things on a canvas, for pictures and texts of the world. Can go on without end.
class TweenMeNonUI : public Component {
public:
    enum ShowEffect { None, Scale0to1, Alpha, Position, ScaleCustom };
    using Action = std::function<void()>;

    ShowEffect showEffect = None;
    TweenMe::ScaleDimension scaleDimension = TweenMe::ALL;
    bool timeIndependent = true;
    float showTime = 0.4f, closeTime = 0.3f;
    bool showOnEnable = false;
    float showDelay = 0;
    Curve enableTweenType, disableTweenType;
    bool loop = false, loopPingpong = false; // from the beginning each time, or there and back
    Vec3 startPos, endPos;
    Vec3 startScale{0, 0, 0}, endScale{0, 0, 0};

    virtual void Init();
    void Show(Action onComplete = nullptr);
    void Close(Action onClose = nullptr);
    void CloseDisable();
    void SetMyAlpha(float alpha);
    void SetPosition(float t); // from startPos to endPos
    Vec3 GetScale() const { return FlatScale(scaleDimension); }

    void OnCreated() override { Init(); }
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowPlain() { Show(); }
    void ClosePlain() { Close(); }
    TweenHandle StartShowing();
    TweenHandle StartClosing();

    bool isInited = false;
};

EnumNames NamesOf(TweenMeNonUI::ShowEffect);

} // namespace orbrush
