#include "game/clans/clan_ui_controller.h"

#include "engine/object/object.h"
#include "game/clans/clan_records.h"
#include "game/ui/popup/plane_tweener.h"

/// How the pages of finder/, forms/ and info/ are opened.
namespace orbrush {

void ClanUIController::ShowClanOptionsUI() {
    if (const Ref<Object> finder = Page("ClanOptionsUI"))
        finder->Get<PlaneTweener>()->Show();
}

void ClanUIController::HideClanOptionsUI() {
    if (const Ref<Object> finder = MadePage("ClanOptionsUI"))
        finder->Get<PlaneTweener>()->CloseDisable();
}

void ClanUIController::ShowClanInfoUI(const ClanInfo&) {
    if (const Ref<Object> popUp = NewPopUp("ClanInfoUI"))
        popUp->Get<PlaneTweener>()->Show();
}

void ClanUIController::ShowClanEditPopUp(const ClanInfo&) {
    if (const Ref<Object> popUp = NewPopUp("EditClanPopUp"))
        popUp->Get<PlaneTweener>()->Show();
}

void ClanUIController::ShowClanLeavePopUp(int) {
    if (const Ref<Object> popUp = NewPopUp("LeaveClanPopUp"))
        popUp->Get<PlaneTweener>()->Show();
}

void ClanUIController::ShowSwitchClanPopUp(const ClanInfo&) {
    if (const Ref<Object> popUp = NewPopUp("SwitchClanPopUp"))
        popUp->Get<PlaneTweener>()->Show();
}

void ClanUIController::ShowClanIconSelectPopUp(std::function<void(int iconId)>) {
    if (const Ref<Object> popUp = NewPopUp("ClanIconChangePopUp"))
        popUp->Get<PlaneTweener>()->Show();
}

} // namespace orbrush
