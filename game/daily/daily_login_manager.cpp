#include "game/daily/daily_login_manager.h"

#include "game/core/testers/tester_commands.h"
#include "game/daily/daily_login_rewards_pop_up.h"
#include "game/daily/daily_reward_info.h"
#include "game/map/map_ui.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/map_page.h"
#include "game/map/show_ad_popup.h"
#include "game/text/row_ids.h"

namespace orbrush {
namespace {

const ComponentName<DailyLoginManager> DAILY_LOGIN_MANAGER("DailyLoginManager");

constexpr float TABS_REST = 4.1f; // seconds, while the gift is collected

/// The map goes on when the player is back on it. Who looks at another page already sees the mark at the tab.
ShowAdPopup::Wait Greet() {
    if (!DailyLoginManager::IsRewardReady() || !MapUI::HasInstance() || !DailyLoginManager::HasInstance() ||
        MapUI::Instance()->selectedScreen != MapScreen::MAP)
        return ShowAdPopup::NOTHING;
    DailyLoginManager::Instance()->LeadThere();
    return [] { return !MapUI::HasInstance() || MapUI::Instance()->selectedScreen == MapScreen::MAP; };
}

} // namespace

void DailyLoginManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("m_Popup", &DailyLoginManager::m_Popup).Required();
}

void DailyLoginManager::JoinMap() {
    MapPage::Join(MapScreen::GIFT, {.card = "daily/DailyCard",
                                    .opensAt = [] { return DAILY_LOGIN_UNLOCK_LEVEL; },
                                    .name = rowIds::ID_DAILY_BONUS,
                                    .picture = "daily/chest"});
    ShowAdPopup::Ask(MapStep::DailyReward, Greet);
    IconAttentionGrabberHandler::Join(MapScreen::GIFT, IsRewardReady);
    TesterCommands::Add({.group = "Gifts",
                         .name = "Daily gift",
                         .run = [] { Instance()->LeadThere(); },
                         .page = TesterPage::Player,
                         .isShown = HasInstance,
                         .closesConsole = true});
}

bool DailyLoginManager::IsRewardReady() {
    return DailyLoginRewardsPopUp::IsUnlocked() && LoginDays::IsRewardReady();
}

void DailyLoginManager::OnCreated() {
    ZibSingletonScene::OnCreated();
    PanelButton::onPageChange.Add(this, &DailyLoginManager::OnChangingScreenToGift);
}

void DailyLoginManager::LeadThere() {
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    m_Popup->isLedHere = true;
}

void DailyLoginManager::OnChangingScreenToGift(MapScreen screen) {
    m_Popup->isLedHere = false;
    if (screen == MapScreen::GIFT)
        Show();
}

void DailyLoginManager::Show() {
    m_Popup->Show();
    if (!IsRewardReady())
        return;
    m_Popup->StartRoutine(m_Popup->RepositionWindowAsPerReward());
    MapUI& map = *MapUI::Instance();
    map.StartRoutine(map.AllowScreenSwitching(false, 0));
    map.StartRoutine(map.AllowScreenSwitching(true, TABS_REST));
}

} // namespace orbrush
