#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <functional>

namespace orbrush {

/// Lets a side of a rectangle spring out and draw back.
class TweenSize : public Component {
public:
    enum ToTween { Width, Height };
    using Action = std::function<void()>;

    int final = 0, start = 0; // shown and hidden
    float time = 0;
    ToTween toTween = Width;
    bool tweenOnEnable = false;

    void Initialize() { SetVal(float(start)); }
    /// Both give the seconds that it will take.
    float Show(bool animate, Action onComplete = nullptr);
    float Hide(bool animate, Action onComplete = nullptr);
    void ShowAnimated() { Show(true); }
    void HideAnimated() { Hide(true); }
    void SetVal(float value);

    void OnCreated() override { Initialize(); }
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    float Go(float from, float to, bool animate, Action onComplete);
};

EnumNames NamesOf(TweenSize::ToTween);

} // namespace orbrush
