#include "game/start/managers.h"

#include "engine/object/guard.h"
#include "game/accounts/connect/connect_ui.h"
#include "game/accounts/connect/login_issue_popup.h"
#include "game/accounts/connect/sign_in_sheet.h"
#include "game/accounts/leaderboard/score_manager.h"
#include "game/accounts/login/login_reporter.h"
#include "game/accounts/login/progress_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/accounts/login/zibas_login.h"
#include "game/achievements/map_achievement_manager.h"
#include "game/ads/ad_director.h"
#include "game/ads/ad_testers.h"
#include "game/ads/banner_ads.h"
#include "game/ads/interstitials.h"
#include "game/ads/rewards/ball_offer.h"
#include "game/ads/rewards/free_boost_button.h"
#include "game/ads/rewards/free_bubbles.h"
#include "game/ads/rewards/gift_cards.h"
#include "game/ads/rewards/win_offers.h"
#include "game/backend/api.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/clan_manager.h"
#include "game/clans/entry/clan_button.h"
#include "game/clans/help/clan_gifts.h"
#include "game/clans/help/clan_help_button.h"
#include "game/cloud_save/fresh_map.h"
#include "game/cloud_save/score_loader.h"
#include "game/cloud_save/score_saver.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/log.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/net/download_image.h"
#include "game/core/net/reachability.h"
#include "game/core/store/in_memory_map.h"
#include "game/core/store/setting.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/update_manager.h"
#include "game/daily/daily_login_manager.h"
#include "game/economy/boost_manager.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/paid_continues.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/build_o_clock/build_o_clock_manager.h"
#include "game/events/candy/candy_event_manager.h"
#include "game/events/coin_bonanza/coin_bonanza_manager.h"
#include "game/events/collectible/collectible_event_manager.h"
#include "game/events/dice_roll/dice_roll_event_manager.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/free_coins/free_coins_controller.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/events/thief/catch_the_thief_controller.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/gifts/admin_gift_checker.h"
#include "game/gifts/local_gift_ui.h"
#include "game/gifts/login_manager.h"
#include "game/gifts/reminder_gift.h"
#include "game/gifts/veteran_ui_handler.h"
#include "game/level/ending/pending_win.h"
#include "game/level_up/level_up_offer.h"
#include "game/map/room/top_map_events.h"
#include "game/piggy_bank/gold_piggy_bank_button.h"
#include "game/piggy_bank/gold_piggy_bank_manager.h"
#include "game/piggy_bank/piggy_bank_button.h"
#include "game/piggy_bank/piggy_bank_coin_effect_ui.h"
#include "game/piggy_bank/piggy_bank_manager.h"
#include "game/piggy_bank/piggy_purchase.h"
#include "game/players/profile_handler.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/profile_btn.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/levels_config_downloader.h"
#include "game/progress/played_level.h"
#include "game/progress/skill_profiler.h"
#include "game/promo/app_install_checker.h"
#include "game/promo/app_promo_ad_button.h"
#include "game/quests/quest_button.h"
#include "game/quests/quest_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/reminders/notification_tracker.h"
#include "game/reminders/pending_notifications.h"
#include "game/reports/google_analytics.h"
#include "game/reports/play_reports.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_popups.h"
#include "game/services/app_version_reader.h"
#include "game/services/billing_manager.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/user_device_manager.h"
#include "game/services/location_reader.h"
#include "game/services/low_memory_trigger.h"
#include "game/services/reports/goal_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/shop/map_offer_buttons.h"
#include "game/shop/packs/theme_pack_ui.h"
#include "game/shop/product_gifts.h"
#include "game/shop/purchase_notices.h"
#include "game/shop/sales/sale_manager.h"
#include "game/social/friends/add_fb_friend_button.h"
#include "game/social/friends/fb_app_request_manager.h"
#include "game/social/friends/link_friends_manager.h"
#include "game/social/friends/referral_gifts.h"
#include "game/social/network/network_sheet.h"
#include "game/social/rating/rate_dialog.h"
#include "game/social/rating/rating_prompt.h"
#include "game/social/rewards/social_rewarder.h"
#include "game/social/rewards/social_rewards_ui.h"
#include "game/social/sharing/share_screenshot_button.h"
#include "game/social/social_testers.h"
#include "game/start/fire_initializer.h"
#include "game/start/saves_copy.h"
#include "game/start/saves_notice.h"
#include "game/themes/theme_button.h"
#include "game/tournament/screens/tourney_button.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/motion/zib_tween.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/touch/touch_input.h"
#include "game/unlocks/whats_next_button.h"
#include "game/vip/vip_reminders.h"
#include "game/vip/vip_screens.h"
#include "game/wheels/spin_wheels.h"

#include <set>
#include <stdexcept>
#include <vector>

namespace orbrush {
namespace {

using Start = void (*)();

/// One that somebody above has asked for already would lean on what isn't there yet, depending on who asks.
template <class T> void Manager() {
    if (T::HasInstance())
        throw std::logic_error(ComponentTypeOf<T>().name + " was asked for before its turn");
    if (const Ref<T> manager = T::Instance())
        ZibLog::Dbg(manager->GetObject().name);
}

void LevelData() {
    GlobalData::LoadLevelData();
}
/// What a kill has left open.
void UnfinishedLevel() {
    PendingWin::Complete();
    PlayedLevel::End(LevelEnd::Killed);
}

const std::vector<Start> FIRST = {
    Manager<ZibUpdateManager>, // the clock takes a seat in it
    Manager<ConfigDownloader>, // tells whether the clock may be a tester's
    Manager<ZibUnbiasedTime>,     Manager<ZibMainThreadDispatcher>,
    Manager<ZibSetting>,          Manager<ZibTween>,
    Manager<ZibEventManager>,     Manager<ZibTouchInputDevice>,
    Manager<ZibLowMemoryTrigger>, Manager<ZibAssetBundleManager>,
    Manager<SeasonalPackManager>, // dresses the first scene, too
};

const std::vector<std::vector<Start>> GROUPS = {
    {Manager<ZibReachability>, Manager<LevelPlayerPrefs>, Manager<TextStrings>, Manager<SavesNotice>,
     Manager<SavesCopy>},
    {Manager<LevelsConfigDownloader>, LevelData},
    {Manager<ZibGoogleAnalytics>, Manager<PlayReports>, Manager<LocalAnalytics>, Manager<PlayGiftManager>},
    {Manager<ZibLocalNotificationManager>, Manager<LocalNotificationTracker>, Manager<LocalNotifications>},
    {Manager<Zibas>, Manager<ZibasAPI>, Manager<ZibasAPIUserDeviceManager>},
    {Manager<InMemoryMap>, Manager<DownloadImage>, Manager<ItemManager>, Manager<UnlockManager>,
     Manager<BoostManager>},
    {Manager<LevelUpMonitor>},
    {Manager<ViewPortRectManager>, Manager<ZibFireInitializer>},
    {Manager<GoalManager>, Manager<ZibSkillProfiler>},
    {Manager<FacebookManager>, Manager<NetworkSheets>},
    {Manager<SignInSheets>, Manager<SocialLoginManager>, Manager<ZibasLogin>, Manager<ScoreManager>},
    {Manager<ZibLoginReporter>, Manager<ZibasProgressManager>, LoginIssueInfoPopup::JoinAccounts,
     FBConnectUI::JoinMap},
    {Manager<AppVersionReader>},
    {Manager<ZibLocationReader>},
    {DailyLoginManager::JoinMap},
    {Manager<ProfileHandler>, Manager<CustomizationItemUnlockManager>, ProfileBtn::JoinMap},
    {Manager<RatingPrompt>, RateDialog::JoinMap, Manager<AdminGiftChecker>, ReminderGift::JoinMap,
     Manager<ZibMapAchievementManager>, WhatsNextButton::JoinMap},
    {Manager<LoginManager>, LocalGiftUI::JoinMap, VeteranUIHandler::JoinMap},
    {Manager<ZibasLinkFriendsManager>, ReferralGifts::JoinMap, Manager<FbAppRequestManager>,
     Manager<ZibSocialRewarder>, AddFbFriendButton::JoinMap, FreeSocialRewardsButton::JoinMap,
     ShareScreenshotButton::JoinLevels, JoinSocialTesters},
    {Manager<ZibQuestManager>, QuestButton::JoinMap, ThemeButton::JoinMap},
    {Manager<SaleManager>, Manager<BubbleThemeManager>, ProductGifts::Join, PaidContinues::Join,
     MapOffersOfShop::Join, ThemePackBtn::JoinMap, Manager<PurchaseNotices>},
    {Manager<PassManager>, PassPopUpsManager::JoinMap},
    {Manager<PiggyBankManager>, Manager<GoldPiggyBankManager>, PiggyPurchase::Join,
     GoldPiggyBankButton::JoinMap, PiggyBankButton::JoinMap, PiggyBankCoinEffectUI::JoinLevels},
    {Manager<AdDirector>, Manager<Interstitials>, Manager<BannerAds>, PreLevelBallReward::JoinLevels,
     FreeBubbles::JoinLevels, FreeBoostButton::JoinLevels, LevelUpBoostVisibility::JoinLevels,
     WinScreenRewardSystem::JoinLevels, RewardedVideoGiftButton::JoinMap, JoinAdTesters},
    {Manager<AppInstallChecker>, AppPromoAdButton::JoinMap},
    {Manager<SubscriptionManager>, VipScreens::Join, SpinWheels::Join},
    {Manager<ChatManager>, Manager<ClanManager>, Manager<ClanGifts>, ClanButton::JoinMap,
     ClanRewardGameSceneManager::JoinLevels},
    {Manager<ZibasTournamentManager>, TourneyButton::JoinMap},
    // Reports name live events in this order.
    {Manager<LiveOpsManager>, Manager<CoinBonanzaManager>, Manager<CollectibleEventManager>,
     Manager<BuildOClockManager>, Manager<CandyEventManager>, Manager<CatchTheThiefController>,
     Manager<MapEvents::TopMapEvents>}, // when all events of the slot have joined
    {Manager<MultiplayerRaceManager>, Manager<StarDuelController>, Manager<WagerEventManager>,
     Manager<FlipItManager>, Manager<EndlessTreasureManager>, Manager<FreeCoinsController>,
     Manager<LoveTaleHandler>, Manager<DiceRollEventManager>},
    // When all who have a share in it are there:
    {Manager<ZibasScoreLoader>, Manager<ZibasScoreSaver>, Manager<FreshMap>},
    {Manager<BillingManager>, UnfinishedLevel},
    {Manager<VipReminders>},
};

/// Testers can begin anew while the game runs. Who has joined then has joined already.
void StartInTurn(const std::vector<Start>& starts) {
    struct Joined {
        std::set<Start> all;
    };
    for (Start start : starts)
        if (App().Service<Joined>().all.insert(start).second || start == UnfinishedLevel)
            Guarded("a manager's start", start); // the others can go on
}

} // namespace

void StartManagers::StartFirst() {
    StartInTurn(FIRST);
}

size_t StartManagers::GroupCount() {
    return GROUPS.size();
}

void StartManagers::StartGroup(size_t group) {
    StartInTurn(GROUPS[group]);
}

} // namespace orbrush
