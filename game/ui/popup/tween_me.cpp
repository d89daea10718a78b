#include "game/ui/popup/tween_me.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {

static const ComponentName<TweenMe> TWEEN_ME("TweenMe");

EnumNames NamesOf(TweenMe::ShowEffect) {
    return {{"None", 0},       {"FromLeft", 1},  {"FromRight", 2},   {"FromUp", 3},
            {"FromBottom", 4}, {"Scale0to1", 5}, {"ScaleCustom", 6}, {"Alpha", 7}};
}
EnumNames NamesOf(TweenMe::ScaleDimension) {
    return {{"ALL", 0}, {"X", 1}, {"Y", 2}, {"Z", 3}};
}

Vec3 FlatScale(TweenMe::ScaleDimension dimension) {
    switch (dimension) {
    case TweenMe::ALL:
        return {0, 0, 0};
    case TweenMe::X:
        return {0, 1, 1};
    case TweenMe::Y:
        return {1, 0, 1};
    case TweenMe::Z:
        return {1, 1, 0};
    }
    return {1, 1, 1};
}

void TweenMe::Describe(Members& members) {
    Component::Describe(members);
    members.Add("tweenObject", &TweenMe::tweenObject);
    members.Add("showEffect", &TweenMe::showEffect);
    members.Add("scaleDimension", &TweenMe::scaleDimension);
    members.Add("timeIndependent", &TweenMe::timeIndependent);
    members.Add("offsetTween", &TweenMe::offsetTween);
    members.Add("showTime", &TweenMe::showTime);
    members.Add("closeTime", &TweenMe::closeTime);
    members.Add("startPositionCanChange", &TweenMe::startPositionCanChange);
    members.Add("showOnEnable", &TweenMe::showOnEnable);
    members.Add("showDelay", &TweenMe::showDelay);
    members.Add("enableTweenType", &TweenMe::enableTweenType);
    members.Add("disableTweenType", &TweenMe::disableTweenType);
    members.Add("startScale", &TweenMe::startScale);
    members.Add("endScale", &TweenMe::endScale);
    members.Operation("Show", &TweenMe::ShowPlain);
    members.Operation("Close", &TweenMe::ClosePlain);
    members.Operation("CloseDisable", &TweenMe::CloseDisable);
}

void TweenMe::OnCreated() {
    if (!isInited)
        Init();
}

void TweenMe::OnEnabled() {
    if (showOnEnable)
        Show();
}

void TweenMe::Init() {
    if (isInited)
        return;
    isInited = true;
    group = GetObject().Get<CanvasGroup>();
    if (!tweenObject)
        tweenObject = &GetObject();
    if (showEffect == None)
        showTime = closeTime = 0;
    origLocalPos = GetObject().AnchoredPosition();
}

Vec3 TweenMe::GetScale() const {
    return FlatScale(scaleDimension);
}

void TweenMe::SetOriginalPos(Vec2 position) {
    origLocalPos = position;
    if (tweenObject && tweenObject->IsActiveInTree())
        Show();
}

// --- Coming

void TweenMe::Show(Action onComplete) {
    const int request = ++lastRequest;
    if (!isInited) {
        Init();
        ZibTween::Instance()->DelayFrame([self = Ref<TweenMe>(this), request, onComplete] {
            if (self && self->lastRequest == request)
                self->Show(onComplete);
        });
        return;
    }
    tweenObject->SetActive(true);
    CancelTween();
    if (showEffect == None) {
        if (onComplete)
            onComplete();
        return;
    }
    tween = StartShowing();
    tween.SetDelay(showDelay).SetRealTime(timeIndependent).SetEase(enableTweenType);
    if (onComplete)
        tween.OnComplete(std::move(onComplete));
}

TweenHandle TweenMe::StartShowing() {
    switch (showEffect) {
    case Scale0to1:
        return Grow(GetScale(), {1, 1, 1}, showTime);
    case ScaleCustom:
        return Grow(startScale, endScale, showTime);
    case Alpha:
        return Fade(0, 1, showTime);
    default:
        if (startPositionCanChange)
            origLocalPos = GetObject().AnchoredPosition();
        startingPos = SlideStart();
        return Slide(startingPos, origLocalPos, showTime);
    }
}

/// Beside its place by its own size.
Vec2 TweenMe::SlideStart() const {
    const Vec2 way = GetObject().LocalRect().Size() + Vec2{offsetTween, offsetTween};
    switch (showEffect) {
    case FromLeft:
        return origLocalPos - Vec2{way.x, 0};
    case FromRight:
        return origLocalPos + Vec2{way.x, 0};
    case FromUp:
        return origLocalPos + Vec2{0, way.y};
    case FromBottom:
        return origLocalPos - Vec2{0, way.y};
    default:
        return origLocalPos;
    }
}

// --- Going

void TweenMe::Close(Action onClose) {
    if (isInited && !tweenObject)
        return;
    ++lastRequest;
    if (!isInited)
        Init();
    CancelTween();
    tween = StartClosing();
    tween.SetRealTime(timeIndependent).SetEase(disableTweenType);
    if (onClose)
        tween.OnComplete(std::move(onClose));
}

TweenHandle TweenMe::StartClosing() {
    switch (showEffect) {
    case Scale0to1:
        return Grow({1, 1, 1}, GetScale(), closeTime);
    case ScaleCustom:
        return Grow(endScale, startScale, closeTime);
    case Alpha:
        return Fade(1, 0, closeTime);
    default:
        startingPos = SlideStart(); // it may never have been shown
        return Slide(origLocalPos, startingPos, closeTime);
    }
}

void TweenMe::CloseDisable() {
    Close([self = Ref<TweenMe>(this)] {
        if (self && self->tweenObject)
            self->tweenObject->SetActive(false);
    });
}

// --- Each kind of change

TweenHandle TweenMe::Grow(Vec3 from, Vec3 to, float seconds) {
    tweenObject->SetLocalScale(from);
    return Tween(tweenObject).Scale(to, seconds);
}

TweenHandle TweenMe::Slide(Vec2 from, Vec2 to, float seconds) {
    GetObject().SetAnchoredPosition(from);
    return Tween(this).Value(from, to, seconds,
                             [this](Vec2 place) { GetObject().SetAnchoredPosition(place); });
}

TweenHandle TweenMe::Fade(float from, float to, float seconds) {
    auto set = [this](float alpha) {
        if (group)
            group->alpha = alpha;
    };
    set(from);
    return Tween(this).Value(from, to, seconds, set);
}

} // namespace orbrush
