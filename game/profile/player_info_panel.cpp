#include "game/profile/player_info_panel.h"

#include "game/core/asset_bundle_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/players/medals.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/profile_tour.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {
namespace {
const ComponentName<PlayerInfoPanel> PANEL("PlayerInfoPanel");
} // namespace

void PlayerInfoPanel::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PlayerInfoPanel, statsBtn, achievementBtn, customizationBtn, m_statsUI,
                     m_achievementsUI, m_customizationUI, medals, newItemNotification, tour, closeButton);
    m.Operation("ShowStats", &PlayerInfoPanel::ShowStats);
    m.Operation("ShowAchievements", &PlayerInfoPanel::ShowAchievements);
    m.Operation("ShowCustomizationPanel", &PlayerInfoPanel::ShowCustomizationPanel);
}

Ref<PlayerInfoPanel> PlayerInfoPanel::Open() {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetProfilePopUp("ProfileUI"))
        ->Get<PlayerInfoPanel>();
}

void PlayerInfoPanel::OnEnabled() {
    const Ref<CustomizationItemUnlockManager> newItems = CustomizationItemUnlockManager::Instance();
    newItems->NotifyPlayerForNewItem.Add(this, &PlayerInfoPanel::ShowMark);
    ShowMark(newItems->IsAnyNewItemAvailable());
    ShowStats();
    if (!CustomizationItemUnlockManager::IsTutorialShown())
        tour->Begin();
}

void PlayerInfoPanel::OnDisabled() {
    if (CustomizationItemUnlockManager::HasInstance())
        CustomizationItemUnlockManager::Instance()->NotifyPlayerForNewItem.Remove(this,
                                                                                  &PlayerInfoPanel::ShowMark);
}

void PlayerInfoPanel::ShowMark(bool isAnythingNew) {
    newItemNotification->SetActive(isAnythingNew);
}

void PlayerInfoPanel::ShowPanel(PanelTypes panel) {
    statsBtn->ShowPressedUI(panel == Stats);
    achievementBtn->ShowPressedUI(panel == Achievements);
    customizationBtn->ShowPressedUI(panel == Customization);
    m_statsUI->SetActive(panel == Stats);
    m_achievementsUI->SetActive(panel == Achievements);
    m_customizationUI->SetActive(panel == Customization);
}

void PlayerInfoPanel::ShowAchievements() {
    medals->Show(UnlockManager::MaxLevelUnlocked() - 1);
    ShowPanel(Achievements);
}

void PlayerInfoPanel::LeaveForShop(const std::string& source) {
    PopupCanvas::Instance()->StoreLeft.Add(this, &PlayerInfoPanel::BackFromShop);
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, source);
    GetObject().Get<PlaneTweener>()->Close();
}

/// Unless the player went on to another page of the map.
void PlayerInfoPanel::BackFromShop() {
    PopupCanvas::Instance()->StoreLeft.Remove(this, &PlayerInfoPanel::BackFromShop);
    if (MapUI::Instance()->IsMapUIActive())
        Open()->ShowCustomizationPanel();
}

} // namespace orbrush
