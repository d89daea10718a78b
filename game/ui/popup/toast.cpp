#include "game/ui/popup/toast.h"

#include "game/core/log.h"
#include "game/core/update_manager.h"
#include "game/services/constants.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ZibToast> ZIB_TOAST("ZibToast");
constexpr float CHECK_TIME = 0.25f;

} // namespace

void ZibToast::Describe(Members& members) {
    Component::Describe(members);
    members.Add("textUI", &ZibToast::textUI).Required();
    members.Add("canvasGroup", &ZibToast::canvasGroup).Required();
    members.Add("place", &ZibToast::place);
    members.Add("placeOnMap", &ZibToast::placeOnMap);
    members.Add("placeInLevel", &ZibToast::placeInLevel);
    members.Add("placeBelowPopUp", &ZibToast::placeBelowPopUp);
    members.Add("placeOnCard", &ZibToast::placeOnCard);
    members.Add("placeInStore", &ZibToast::placeInStore);
    members.Add("placeOverSheet", &ZibToast::placeOverSheet);
}

void ZibToast::OnEnabled() {
    canvasGroup->GetObject().SetActive(false);
    updaterId = ZibUpdateManager::Register(this, CHECK_TIME, true);
    App().scenes.Loaded.Add(this, &ZibToast::OnSceneLoaded);
}

void ZibToast::OnDisabled() {
    updaterId = ZibUpdateManager::DeRegister(updaterId);
    App().scenes.Loaded.Remove(this, &ZibToast::OnSceneLoaded);
    ClearToast();
}

void ZibToast::Show(const std::string& text, float time) {
    if (!text.empty() && (pendingToast.empty() || pendingToast.front().message != text))
        pendingToast.push_back({text, time});
}

void ZibToast::ShowAtOnce(const std::string& text, float time) {
    if (text.empty() || (isToasting && textUI && textUI->Get() == text))
        return;
    ClearToast();
    pendingToast.push_front({text, time});
    ZibUpdateTick();
}

void ZibToast::TakeBack(const std::string& text) {
    std::erase_if(pendingToast, [&](const ToastMessage& each) { return each.message == text; });
    if (isToasting && textUI && textUI->Get() == text)
        ClearToast();
}

void ZibToast::ZibUpdateTick() {
    if (isToasting)
        return KeepOffPopUps(); // one may have opened meanwhile
    if (pendingToast.empty())
        return;
    isToasting = true;
    const ToastMessage next = pendingToast.front();
    pendingToast.pop_front();
    Appear(next);
}

void ZibToast::KeepOffPopUps() {
    if (!canvasGroup)
        return;
    Object& panel = canvasGroup->GetObject();
    const auto isSeen = [](const Ref<Object>& thing) { return thing && thing->IsActiveInTree(); };
    const bool isStore = PopupCanvas::HasInstance() && PopupCanvas::Instance()->IsStoreOpen();
    const bool staysOnCard = panel.IsActive() && panel.GetParent() == placeOnCard.Get(); // it doesn't leap
    const Ref<Object>& seat = sheet                              ? placeOverSheet
                              : isStore                          ? placeInStore
                              : FrostOverlay::IsNewest(page)     ? place
                              : FrostOverlay::IsNewest(tallCard) ? placeOnCard
                              : FrostOverlay::HasPopUp()
                                  ? isSeen(giftBar) || staysOnCard ? placeOnCard : placeBelowPopUp
                              : isSeen(levelCard)           ? placeOnCard
                              : Constants::Levels::IsGame() ? placeInLevel
                              : Constants::Levels::IsMap()  ? placeOnMap
                                                            : place;
    if (seat && panel.GetParent() != &*seat)
        panel.SetParent(&*seat, false);
}

void ZibToast::Appear(const ToastMessage& toast) {
    textUI->Set(toast.message);
    if (!canvasGroup)
        return ZibLog::Error("CanvasGroup is null");
    KeepOffPopUps();
    canvasGroup->alpha = 0;
    canvasGroup->GetObject().SetActive(true);
    stage = Tween(this)
                .Value(0.0f, 1.0f, APPEAR_TIME, [this](float alpha) { canvasGroup->alpha = alpha; })
                .SetRealTime()
                .OnComplete([this, time = toast.time] {
                    stage = Tween(this).After(time, [this] { ClearToast(); }).SetRealTime();
                });
}

/// Also ends what it still had before it, so that the next toast gets its full time.
void ZibToast::ClearToast() {
    stage.Cancel();
    if (!textUI || !canvasGroup)
        return;
    textUI->Set("");
    canvasGroup->GetObject().SetActive(false);
    isToasting = false;
}

} // namespace orbrush
