#include "game/clans/finder/clan_options_handler.h"

#include "game/clans/clan_manager.h"
#include "game/clans/clan_ui_controller.h"
#include "game/clans/finder/clan_finder_tour.h"
#include "game/clans/finder/clan_list.h"
#include "game/clans/finder/clan_picker_ui.h"
#include "game/clans/finder/clan_search_ui.h"
#include "game/clans/forms/clan_create_ui.h"
#include "game/map/map_ui.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"

#include <utility>

namespace orbrush {
namespace {
constexpr const char* CLAN_CREATION = "ClanCreate";
const ComponentName<ClanOptionsHandler> CLAN_OPTIONS("ClanOptionsHandler");
} // namespace

void ClanOptionsHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanOptionsHandler, joinBtn, searchBtn, createBtn, m_clanPickerUI, m_clanSearchUI,
                     m_clanCreateUI, ResponseErrorInfoPopup, tour);
    m.Operation("Close", &ClanOptionsHandler::Close);
    m.Operation("ShowClanPickerUI", &ClanOptionsHandler::ShowClanPickerUI);
    m.Operation("ShowClanSearchUI", &ClanOptionsHandler::ShowClanSearchUI);
    m.Operation("ShowClanCreateUI", &ClanOptionsHandler::ShowClanCreateUI);
}

void ClanOptionsHandler::OnEnabled() {
    ClanManager::OnClanResponse.Add(this, &ClanOptionsHandler::OnClanResponse);
    ClanChangeNotifier::ClanJoined.Add(this, &ClanOptionsHandler::OnJoinedClan);
}

void ClanOptionsHandler::OnDisabled() {
    ClanManager::OnClanResponse.Remove(this, &ClanOptionsHandler::OnClanResponse);
    ClanChangeNotifier::ClanJoined.Remove(this, &ClanOptionsHandler::OnJoinedClan);
}

void ClanOptionsHandler::Show() {
    ResponseErrorInfoPopup->SetActive(false);
    if (selectedPanel == None)
        ShowClanPickerUI();
    if (!ClanManager::IsClanTutorialShown())
        tour->Begin();
}

void ClanOptionsHandler::Close() {
    GetObject().Get<PlaneTweener>()->Close([self = Ref<ClanOptionsHandler>(this)] {
        if (self)
            self->ClearAllReferences();
    });
}

void ClanOptionsHandler::ClearAllReferences() {
    selectedPanel = None;
    m_clanPickerUI->list->DeletePreviousResult();
    m_clanSearchUI->DeletePreviousResult();
    m_clanCreateUI->DeletePreviousResult();
}

void ClanOptionsHandler::ShowPanel(PanelTypes panel) {
    if (std::exchange(selectedPanel, panel) == panel)
        return;
    joinBtn->ShowPressedUI(panel == Join);
    searchBtn->ShowPressedUI(panel == Search);
    createBtn->ShowPressedUI(panel == Create);
    m_clanPickerUI->GetObject().SetActive(panel == Join);
    m_clanSearchUI->GetObject().SetActive(panel == Search);
    m_clanCreateUI->GetObject().SetActive(panel == Create);
}

void ClanOptionsHandler::RenewClans() {
    m_clanPickerUI->list->DeletePreviousResult();
    if (selectedPanel == Join)
        m_clanPickerUI->FetchClans();
    else if (selectedPanel == Search)
        m_clanSearchUI->OnSearchClick();
}

/// When calls were lost, the one that tells of the player's own clan may have been among them.
void ClanOptionsHandler::OnClanResponse(bool success) {
    const bool wasLost = ResponseErrorInfoPopup->IsActive();
    ResponseErrorInfoPopup->SetActive(!success);
    if (success && wasLost)
        ClanManager::Instance()->FetchMyClanData();
}

/// Who has asked a closed clan still looks for one.
void ClanOptionsHandler::OnJoinedClan() {
    if (!ClanManager::Instance()->AmIPartOfClan())
        return;
    Close();
    ClanUIController::ShowChatUI();
}

void ClanOptionsHandler::LeaveForShop() {
    PopupCanvas::Instance()->StoreLeft.Add(this, &ClanOptionsHandler::BackFromShop);
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, CLAN_CREATION);
    GetObject().Get<PlaneTweener>()->Close();
}

/// Unless the player went on to another page of the map.
void ClanOptionsHandler::BackFromShop() {
    PopupCanvas::Instance()->StoreLeft.Remove(this, &ClanOptionsHandler::BackFromShop);
    if (MapUI::Instance()->IsMapUIActive())
        Show();
}

} // namespace orbrush
