#include "game/ui/popup/tween_me_non_ui.h"

#include "engine/app/application.h"
#include "engine/draw/graphic.h"
#include "engine/object/component_type.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {

static const ComponentName<TweenMeNonUI> TWEEN_ME_NON_UI("TweenMeNonUI");

EnumNames NamesOf(TweenMeNonUI::ShowEffect) {
    return {{"None", 0}, {"Scale0to1", 1}, {"Alpha", 2}, {"Position", 3}, {"ScaleCustom", 4}};
}

void TweenMeNonUI::Describe(Members& members) {
    Component::Describe(members);
    members.Add("showEffect", &TweenMeNonUI::showEffect);
    members.Add("scaleDimension", &TweenMeNonUI::scaleDimension);
    members.Add("timeIndependent", &TweenMeNonUI::timeIndependent);
    members.Add("showTime", &TweenMeNonUI::showTime);
    members.Add("closeTime", &TweenMeNonUI::closeTime);
    members.Add("showOnEnable", &TweenMeNonUI::showOnEnable);
    members.Add("showDelay", &TweenMeNonUI::showDelay);
    members.Add("enableTweenType", &TweenMeNonUI::enableTweenType);
    members.Add("disableTweenType", &TweenMeNonUI::disableTweenType);
    members.Add("loop", &TweenMeNonUI::loop);
    members.Add("loopPingpong", &TweenMeNonUI::loopPingpong);
    members.Add("startPos", &TweenMeNonUI::startPos);
    members.Add("endPos", &TweenMeNonUI::endPos);
    members.Add("startScale", &TweenMeNonUI::startScale);
    members.Add("endScale", &TweenMeNonUI::endScale);
    members.Operation("Show", &TweenMeNonUI::ShowPlain);
    members.Operation("Close", &TweenMeNonUI::ClosePlain);
    members.Operation("CloseDisable", &TweenMeNonUI::CloseDisable);
}

void TweenMeNonUI::Init() {
    isInited = true;
    if (showEffect == None)
        showTime = closeTime = 0;
}

void TweenMeNonUI::OnEnabled() {
    if (showOnEnable)
        Show();
}

void TweenMeNonUI::SetMyAlpha(float alpha) {
    for (auto& component : GetObject().Components())
        if (auto* graphic = dynamic_cast<Graphic*>(component.get()))
            graphic->color.a = alpha;
}

void TweenMeNonUI::SetPosition(float t) {
    GetObject().SetLocalPosition(startPos + (endPos - startPos) * t);
}

void TweenMeNonUI::Show(Action onComplete) {
    if (!isInited) {
        Init();
        ZibTween::Instance()->DelayFrame([self = Ref<TweenMeNonUI>(this), onComplete] {
            if (self)
                self->Show(onComplete);
        });
        return;
    }
    GetObject().SetActive(true);
    App().tweens.Cancel(GetObject());
    if (showEffect == None)
        return;
    TweenHandle tween = StartShowing();
    tween.SetDelay(showDelay).SetRealTime(timeIndependent).SetEase(enableTweenType);
    if (loop)
        loopPingpong ? tween.SetPingPong() : tween.SetRepeat(-1);
    if (onComplete)
        tween.OnComplete(std::move(onComplete));
}

TweenHandle TweenMeNonUI::StartShowing() {
    Object& object = GetObject();
    switch (showEffect) {
    case Alpha:
        SetMyAlpha(0);
        return Tween(this).Value(0.0f, 1.0f, showTime, [this](float alpha) { SetMyAlpha(alpha); });
    case Position:
        return Tween(this).Value(0.0f, 1.0f, showTime, [this](float t) { SetPosition(t); });
    case ScaleCustom:
        object.SetLocalScale(startScale);
        return Tween(object).Scale(endScale, showTime);
    default:
        object.SetLocalScale(GetScale());
        return Tween(object).Scale(1, showTime);
    }
}

void TweenMeNonUI::Close(Action onClose) {
    if (!isInited)
        Init();
    App().tweens.Cancel(GetObject());
    if (showEffect == None || showEffect == Position) { // nothing to be seen
        if (onClose)
            onClose();
        return;
    }
    TweenHandle tween = StartClosing();
    tween.SetRealTime(timeIndependent).SetEase(disableTweenType);
    if (onClose)
        tween.OnComplete(std::move(onClose));
}

TweenHandle TweenMeNonUI::StartClosing() {
    Object& object = GetObject();
    switch (showEffect) {
    case Alpha:
        return Tween(this).Value(1.0f, 0.0f, closeTime, [this](float alpha) { SetMyAlpha(alpha); });
    case ScaleCustom:
        object.SetLocalScale(endScale);
        return Tween(object).Scale(startScale, closeTime);
    default:
        object.SetLocalScale(1);
        return Tween(object).Scale(GetScale(), closeTime);
    }
}

void TweenMeNonUI::CloseDisable() {
    Close([self = Ref<TweenMeNonUI>(this)] {
        if (self)
            self->GetObject().SetActive(false);
    });
}

} // namespace orbrush
