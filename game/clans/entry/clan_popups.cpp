#include "game/clans/entry/clan_popups.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/clans/entry/clan_button.h"
#include "game/core/net/reachability.h"
#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/pages/panel_button.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<ClanTutorialPopup> TUTORIAL("ClanTutorialPopup");
const ComponentName<ClanMessageInfoPopup> MESSAGE("ClanMessageInfoPopup");
const ComponentName<ClanNoInternetPopup> NO_INTERNET("ClanNoInternetPopup");
} // namespace

void ClanTutorialPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("pointer", &ClanTutorialPopup::pointer);
    m.Operation("TapOnTutorial", &ClanTutorialPopup::TapOnTutorial);
    m.Operation("JoinClan", &ClanTutorialPopup::JoinClan);
    m.Operation("Later", &ClanTutorialPopup::Later);
}

/// Where it stands depends on how many tabs there are.
void ClanTutorialPopup::OnStep() {
    if (!pointer || !MapUI::HasInstance())
        return;
    for (const Ref<PanelButton>& tab : MapUI::Instance()->scrollButtonGroup->panelButtons)
        if (tab->BtnType == MapScreen::EVENT)
            pointer->SetPosition(tab->iconImg->GetObject().Position());
}

void ClanTutorialPopup::TapOnTutorial() {
    ClanUIController::TapOnTutorial();
}

void ClanTutorialPopup::JoinClan() {
    ClanUIController::HideTutorialPopup();
    MapUI::Instance()->ShowPanel(MapScreen::EVENT);
}

void ClanTutorialPopup::Later() {
    ClanManager::SetClanTutorialShown();
    GetObject().Get<PlaneTweener>()->CloseDisable();
}

void ClanMessageInfoPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Add("ClanMessagePopupText", &ClanMessageInfoPopup::ClanMessagePopupText).Required();
    m.Operation("PlayLevel", &ClanMessageInfoPopup::PlayLevel);
    m.Operation("Close", &ClanMessageInfoPopup::Close);
}

void ClanMessageInfoPopup::UpdateMessage(const std::string& message) {
    ClanMessagePopupText->Set(message);
}

void ClanMessageInfoPopup::PlayLevel() {
    Close();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

void ClanMessageInfoPopup::Close() {
    GetObject().Get<PlaneTweener>()->CloseDisable();
    MapUI::Instance()->ShowMap();
}

void ClanNoInternetPopup::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("Retry", &ClanNoInternetPopup::Retry);
}

void ClanNoInternetPopup::OnCreated() {
    ZibReachability::InternetAvailable.Add(this, &ClanNoInternetPopup::OnOnline);
}

void ClanNoInternetPopup::OnOnline() {
    if (GetObject().IsActive())
        Retry();
}

void ClanNoInternetPopup::Retry() {
    GetObject().Get<PlaneTweener>()->CloseDisable();
    App().world.Find<ClanButton>()->OnClick();
}

} // namespace orbrush
