#include "game/ui/popup/tween_size.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<TweenSize> TWEEN_SIZE("TweenSize");

EnumNames NamesOf(TweenSize::ToTween) {
    return {{"Width", 0}, {"Height", 1}};
}

void TweenSize::Describe(Members& members) {
    Component::Describe(members);
    members.Add("final", &TweenSize::final);
    members.Add("start", &TweenSize::start);
    members.Add("time", &TweenSize::time);
    members.Add("toTween", &TweenSize::toTween);
    members.Add("tweenOnEnable", &TweenSize::tweenOnEnable);
    members.Operation("ShowAnimated", &TweenSize::ShowAnimated);
    members.Operation("HideAnimated", &TweenSize::HideAnimated);
}

void TweenSize::OnEnabled() {
    if (tweenOnEnable)
        Show(true);
}

void TweenSize::OnDisabled() {
    if (tweenOnEnable)
        Hide(false);
}

void TweenSize::SetVal(float value) {
    Vec2 size = GetObject().LocalRect().Size();
    (toTween == Width ? size.x : size.y) = value;
    GetObject().SetSize(size);
}

float TweenSize::Show(bool animate, Action onComplete) {
    return Go(float(start), float(final), animate, std::move(onComplete));
}

float TweenSize::Hide(bool animate, Action onComplete) {
    return Go(float(final), float(start), animate, std::move(onComplete));
}

float TweenSize::Go(float from, float to, bool animate, Action onComplete) {
    App().tweens.Cancel(GetObject());
    if (!animate) {
        SetVal(to);
        if (onComplete)
            onComplete();
        return 0;
    }
    TweenHandle tween = Tween(this).Value(from, to, time, [this](float value) { SetVal(value); });
    tween.SetRealTime().SetEase(to == float(final) ? Ease::Spring : Ease::Linear);
    if (onComplete)
        tween.OnComplete(std::move(onComplete));
    return time;
}

} // namespace orbrush
