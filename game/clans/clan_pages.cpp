#include "game/clans/clan_ui_controller.h"

#include "engine/object/object.h"
#include "game/clans/finder/clan_options_handler.h"
#include "game/clans/forms/clan_edit_pop_up.h"
#include "game/clans/forms/select_clan_icon_pop_up.h"
#include "game/clans/info/clan_info_ui.h"
#include "game/clans/info/parting_pop_ups.h"

/// How the pages of finder/, forms/ and info/ are opened.
namespace orbrush {
namespace {

constexpr const char* FINDER = "ClanOptionsUI";

template <class PopUp, class... A> void Show(const char* name, const A&... about) {
    if (const Ref<Object> popUp = ClanUIController::ShowPopUp(name))
        popUp->Get<PopUp>()->Show(about...);
}

} // namespace

void ClanUIController::ShowClanOptionsUI() {
    Show<ClanOptionsHandler>(FINDER);
}

void ClanUIController::HideClanOptionsUI() {
    if (const Ref<Object> finder = FindOpen(FINDER))
        finder->Get<ClanOptionsHandler>()->Close();
}

void ClanUIController::RenewClans() {
    if (const Ref<Object> finder = FindOpen(FINDER))
        finder->Get<ClanOptionsHandler>()->RenewClans();
}

void ClanUIController::ShowClanInfoUI(const ClanInfo& clanInfo) {
    Show<ClanInfoUI>("ClanInfoUI", clanInfo);
}

void ClanUIController::ShowClanEditPopUp(const ClanInfo& myClanInfo) {
    Show<ClanEditPopUp>("EditClanPopUp", myClanInfo);
}

void ClanUIController::ShowClanLeavePopUp(int totalPlayersInClan) {
    Show<LeaveClanPopUp>("LeaveClanPopUp", totalPlayersInClan);
}

void ClanUIController::ShowClanIconSelectPopUp(std::function<void(int iconId)> clanIconSelected) {
    Show<SelectClanIconPopUp>("ClanIconChangePopUp", clanIconSelected);
}

} // namespace orbrush
