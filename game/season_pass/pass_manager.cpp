#include "game/season_pass/pass_manager.h"

#include "engine/store/obscured_store.h"
#include "game/backend/claims.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/unbiased_time.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/map/when_map_opens.h"
#include "game/players/player_data.h"
#include "game/reminders/local_notifications.h"
#include "game/season_pass/owed_rewards.h"
#include "game/season_pass/pass_rewards.h"
#include "game/season_pass/past_seasons.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

constexpr int SEASON_PASS_UNLOCK_LEVEL = 61;
const RemoteSwitch ENABLE_PASS("enable_pass", true);
constexpr TesterSwitch TestPlayerPass{"TestPlayerPass", TesterSwitch::UNTIL_END}; // a pin ends a tier

constexpr const char* PP_VIDEOS_SEEN = "PassManager.VideosSeen"; // for which tiers
constexpr const char* PP_TOLD_OF_SEASON = "PassManager.ToldOfSeason";

constexpr int LAST_DAY = 31; // by which every tier's day has come

std::vector<int> VideosSeen() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(PP_VIDEOS_SEEN);
}

/// Who has paid ahead owns seasons that have no record yet.
std::vector<int> PaidSeasons() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(PassManager::PP_PAID_SEASONS);
}

bool IsPaid(PassSeason season) {
    const std::vector<int> seasons = PaidSeasons();
    return std::ranges::find(seasons, season.Number()) != seasons.end();
}

} // namespace

void PassManager::Init() {
    playerProgress = ZibJsonConvert::DeserializeObscuredPrefs<PlayerPassProgress>(PP_PLAYER_PROGRESS_KEY);
    WhenMapOpens(this, [this] { MapOpened(); });
    LevelNews::Won(WinStep::FirstTry).Add(this, &PassManager::LevelWon);
    PlayerData::HasSeasonPass() = [] { return HasInstance() && Instance()->IsPassPurchased(); };
    reminder.KeepFor(*this);
    JoinTesters();
}

void PassManager::JoinTesters() {
    TesterCommands::AddSwitch("Pass", "Test Golden Pass ", TestPlayerPass, TesterPage::Player);
    TesterCommands::Add(
        {.group = "Pass",
         .name = "+1 gold pin",
         .run = [this] { IncrementKeys(); },
         .page = TesterPage::Player,
         .hold = {.toast = [](int times) { return "+" + std::to_string(times) + " Gold Pins"; }}});
    const auto tier = std::make_shared<int>(0);
    const auto endOneTier = [this, tier] {
        if (*tier < TotalTiers())
            AddGoldPin((*tier)++, true);
    };
    TesterCommands::Add(
        {.group = "Pass", .name = "Tier", .run = endOneTier, .page = TesterPage::Player, .label = [tier] {
             return "Tier : " + std::to_string(*tier);
         }});
}

void PassManager::SaveLocal() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_PLAYER_PROGRESS_KEY, playerProgress);
}

// --- The season

DateTime PassManager::Now() {
    return ZibUnbiasedTime::UtcNow();
}

bool PassManager::IsEventLocked() {
    return UnlockManager::MaxLevelUnlocked() < SEASON_PASS_UNLOCK_LEVEL;
}

bool PassManager::IsEventLive() {
    return ENABLE_PASS && !IsEventLocked() && Now().Day() >= PassSeason::FIRST_DAY;
}

bool PassManager::IsRunning() const {
    return IsEventLive() && playerProgress.IsEventStartNotified && playerProgress.IsOf(Season());
}

/// Of the player's season, which is over when the map hasn't been opened since.
int PassManager::Day() const {
    return playerProgress.IsOf(Season()) ? Now().Day() : LAST_DAY;
}

TimeSpan PassManager::GetTimeRemainingForTierUnlock() const {
    return Season().DayOf(playerProgress.CurrentTier) - Now();
}

void PassManager::MapOpened() {
    CheckForNewEvent();
    OwedReward::PayAll();
    if (!reminder.IsPending())
        reminder.Schedule();
}

void PassManager::CheckForNewEvent() {
    if (!IsEventLocked() && !playerProgress.IsOf(Season()))
        BeginSeason();
}

void PassManager::BeginSeason() {
    App().obscuredStore->Together([this] {
        if (playerProgress.IsEventStartNotified || playerProgress.TotalGoldPinsCollected > 0)
            PassUncollected(playerProgress.Season().Tiers());
        App().obscuredStore->DeleteKey(PP_VIDEOS_SEEN);
        PastSeasons::Keep(playerProgress);
        playerProgress = PastSeasons::Continue(Season());
        if (IsPaid(Season()) && !IsPassPurchased())
            playerProgress.BuyPass();
        SaveLocal();
    });
}

void PassManager::PassUncollected(int tiers) {
    std::vector<OwedReward> owed;
    for (int tier = 0; tier < tiers; ++tier)
        for (const bool isPaid : {false, true})
            if (playerProgress.CanCollect(tier, isPaid, LAST_DAY)) {
                owed.push_back({playerProgress.Season().Number(), tier, isPaid});
                playerProgress.Collect(tier, isPaid);
            }
    OwedReward::Keep(owed);
}

void PassManager::StartEvent() {
    playerProgress.IsFreePassEndNotified = playerProgress.IsEventEndNotified = false;
    playerProgress.CurrentTierGoldPinTarget = PlayerPassProgress::FIRST_TARGET;
    playerProgress.IsEventStartNotified = true;
    SaveLocal();
    OnEventStart();
}

// --- The end

std::optional<PlayerPassProgress> PassManager::EndedSeason() const {
    if (CanShowEventEndPopUp())
        return playerProgress;
    const std::optional<PlayerPassProgress> last = PastSeasons::Last();
    return last && last->IsEndUntold(LAST_DAY) ? last : std::nullopt;
}

void PassManager::FinishEvent() {
    std::optional<PlayerPassProgress> ended = EndedSeason();
    if (!ended)
        return;
    const int tiers = ended->Season().Tiers();
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = "SeasonPass",
         .eventType = "Passive",
         .levelsPlayed = UnlockManager::MaxLevelUnlocked() - ended->StartLevel,
         .taskDone = ended->CurrentTier,
         .totalTask = tiers,
         .completionRate = float(ended->CurrentTier) / float(tiers)});
    if (ended->IsPassPurchased) {
        ZibFirebaseAnalytics::SendEventFinishHit("SeasonPass", ended->CurrentTier, tiers, "");
        Delay(1, [] { OnEventEnd(); });
    }
    ended->EndTold();
    if (!playerProgress.IsOf(ended->Season()))
        return PastSeasons::Keep(*ended);
    playerProgress = *ended;
    SaveLocal();
}

// --- Pins and rewards

void PassManager::LevelWon(const WonLevel& won) {
    AddGoldPin(won.level, won.hasGoldPin);
}

/// They count from the season's first day on, also before the player has been told of it, or of the end of
/// the last one.
void PassManager::AddGoldPin(int level, bool isFirstPinTaken) {
    CheckForNewEvent();
    if (!IsEventLive() || !isFirstPinTaken)
        return;
    const int pins = TestPlayerPass() ? playerProgress.CurrentTierGoldPinTarget : 1;
    playerProgress.AddPins(level, Now().Day(), pins);
    SaveLocal();
}

void PassManager::IncrementKeys() {
    ++playerProgress.TotalGoldPinsCollected;
    SaveLocal();
}

void PassManager::Collect(int tier, bool isPaid, const std::vector<GiftManager::StartPosition>& from) {
    if (!CanCollect(tier, isPaid))
        return;
    const PassSeason season = playerProgress.Season();
    Claims::Ask(PassRewards::NameOf(season, tier, isPaid), [=, this](bool isOurs) {
        if (playerProgress.IsOf(season) && CanCollect(tier, isPaid)) // it may have been pressed twice
            PassTier(tier, isPaid, isOurs ? PassRewards::Of(tier, isPaid) : std::vector<GiftReward>(), from);
    });
}

void PassManager::PassTier(int tier, bool isPaid, const std::vector<GiftReward>& gifts,
                           const std::vector<GiftManager::StartPosition>& from) {
    bool isNextOpen = false;
    App().obscuredStore->Together([&] {
        isNextOpen = playerProgress.Collect(tier, isPaid);
        SaveLocal();
        for (size_t i = 0; i < gifts.size(); ++i)
            GiftManager::Instance()->GiveGift(gifts[i],
                                              i < from.size() ? from[i] : GiftManager::StartPosition());
    });
    OnRewardCollected();
    if (isNextOpen && !playerProgress.IsComplete())
        OnTierChange(playerProgress.CurrentTier);
    MarkRewardTaken(tier);
}

void PassManager::KeepVideo(int tier) {
    std::vector<int> tiers = VideosSeen();
    tiers.push_back(tier);
    ZibJsonConvert::SerializeObscuredPrefs(PP_VIDEOS_SEEN, tiers);
}

bool PassManager::IsVideoSeen(int tier) const {
    const std::vector<int> tiers = VideosSeen();
    return std::ranges::find(tiers, tier) != tiers.end();
}

/// A payment may come when its season is over: then it counts for the new one. Who has paid twice for a
/// season has the next one, too.
void PassManager::OnPassPurchaseSuccess() {
    if (!playerProgress.IsOf(Season()))
        BeginSeason();
    PassSeason paid = IsPassPurchased() ? Season().Next() : Season();
    while (IsPaid(paid))
        paid = paid.Next();
    std::vector<int> seasons = PaidSeasons();
    seasons.push_back(paid.Number());
    ZibJsonConvert::SerializeObscuredPrefs(PP_PAID_SEASONS, seasons);
    if (!IsPassPurchased())
        playerProgress.BuyPass();
    SaveLocal();
    for (const GiftReward& gift : PassRewards::PaidRewards(0))
        GiftManager::Instance()->GiveGift(gift, firstRewardFrom);
    OnRewardCollected();
    OnPassPurchased();
}

std::optional<PassSeason> PassManager::TakeNextPaidSeason() {
    const std::vector<int> paid = PaidSeasons();
    if (paid.empty() || App().obscuredStore->GetInt(PP_TOLD_OF_SEASON) == paid.back())
        return {};
    App().obscuredStore->SetInt(PP_TOLD_OF_SEASON, paid.back());
    const PassSeason season = PassSeason::Numbered(paid.back());
    return Now() < season.Start() ? std::optional(season) : std::nullopt;
}

// --- Other devices

PassData PassManager::DataForServer() {
    return HasInstance() ? Instance()->playerProgress.Data() : PassData();
}

void PassManager::DataRetrievedFromServer(const PassData& data) {
    const bool isOfThisSeason =
        data.CurrentSeasonMonth == Season().month && data.CurrentSeasonEndDate.Year() == Season().year;
    if (!isOfThisSeason)
        return;
    if (!playerProgress.IsOf(Season()))
        BeginSeason();
    App().obscuredStore->Together([&] {
        // What waits here was marked as taken on the other device, which may never have given it.
        if (data.CurrentTier > playerProgress.CurrentTier)
            PassUncollected(playerProgress.CurrentTier);
        playerProgress.OnDataFetchedFromServer(data);
        SaveLocal();
    });
    OwedReward::PayAll();
}

// --- Reminders

/// Of the next season's first day, at this hour.
int PassManager::ScheduleSeasonPassNotification() {
    if (IsEventLocked() || !LocalNotifications::HasInstance())
        return LocalNotifications::NONE;
    const DateTime now = ZibUnbiasedTime::Now();
    const DateTime start = PassSeason::Of(now).Next().DayOf(1) + now.TimeOfDay();
    return LocalNotifications::Instance()->ScheduleSeasonPass(int((start - now).TotalSeconds()));
}

} // namespace orbrush
