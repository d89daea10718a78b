#include "game/spare/clans/switch_clan_pop_up.h"

#include "engine/object/object.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/clans/while_open.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<SwitchClanPopUp> SWITCH_CLAN("SwitchClanPopUp");

/// `onFailed`: at either step. Who has only left the old one is in none.
void SendRequestToSwitchClan(const std::string& newClanID, const std::function<void()>& onFailed) {
    const auto join = [=] {
        ClanManager::Instance()->SendRequestToJoinOpenClan(newClanID, [=](int) { onFailed(); });
    };
    ClanManager::Instance()->SendRequestToLeaveClan(join, onFailed);
}

} // namespace

void SwitchClanPopUp::ShowSwitchClanPopUp(const ClanInfo& newClanInfo) {
    if (const Ref<Object> popUp = ClanUIController::ShowPopUp("SwitchClanPopUp"))
        popUp->Get<SwitchClanPopUp>()->Show(newClanInfo);
}

void SwitchClanPopUp::Describe(Members& m) {
    PartingPopUp::Describe(m);
    ORBRUSH_REQUIRED(m, SwitchClanPopUp, myClanNameTxt, newClanNameTxt);
    m.Operation("SwitchClan", &SwitchClanPopUp::SwitchClan);
}

void SwitchClanPopUp::Show(const ClanInfo& _newClanInfo) {
    newClan = _newClanInfo;
    newClanNameTxt->Set(newClan.Name);
    myClanNameTxt->Set(ClanManager::Instance()->MyClanName());
    ClanChangeNotifier::ClanJoined.Add(this, &SwitchClanPopUp::ClosePopUp);
    // Whoever has left a clan is led to the finder, which belongs behind this one until all is done.
    ClanChangeNotifier::ClanLeft.Add(this, [this] { GetObject().SetAsLastSibling(); });
}

/// It closes once all of the new clan is there.
void SwitchClanPopUp::SwitchClan() {
    DisableTouch();
    SendRequestToSwitchClan(newClan.ClanId, WhileOpen(this, &SwitchClanPopUp::EnableTouch));
}

} // namespace orbrush
