#include "game/events/wager/wager_event_manager.h"

#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/kit/weekend.h"
#include "game/events/wager/wager_event_popup.h"
#include "game/events/wager/wager_level.h"
#include "game/events/wager/wager_reminders.h"
#include "game/events/wager/wager_reports.h"
#include "game/level/event_tracker.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/map/room/map_room.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {

constexpr const char* NAME = "Wager";
const RemoteSwitch ENABLE_WAGER_EVENT("enable_wager_event", true);
constexpr int WAGER_UNLOCK_LEVEL = 40;
constexpr std::array MAXLEVELS = {3, 5}, MULTIPLIERS = {2, 4};
constexpr int ALL_LEVELS = 8;
constexpr float COOLDOWN_HOURS = 3, WON_COOLDOWN_HOURS = 2;

size_t CurrentSelectedIndex() {
    return size_t(App().obscuredStore->GetInt(WagerEventManager::PP_INDEX)) % MAXLEVELS.size();
}

int CompletedLevels(const WagerEventData& event) {
    return event.CurrentLevel - 1 + (event.MaxLevel == MAXLEVELS.back() ? MAXLEVELS.front() : 0);
}

} // namespace

bool WagerEventManager::IsWagerLevel() {
    return PlayedLevel::Now().Kind().Name() == WagerLevel::NAME;
}

void WagerEventManager::Init() {
    EventData.Load();
    if (EventData && (EventData->MaxLevel == 0 || !EventData->MendDates()))
        EventData.reset(); // of a day, or by a clock, that was wrong
    LevelKind::Join(std::make_unique<WagerLevel>());
    ZibExitDialogUI::Opened.Add(this, [](ZibExitDialogUI& dialog) {
        if (IsWagerLevel())
            dialog.Warn(App().pictures->Find("icons/coin_large"),
                        TextStrings::Get(rowIds::ID_WAGER_LOSE_PROGRESS));
    });
    EventTracker::Follow(WagerLevel::NAME, EventData, [this] { return EventData.has_value(); });
    LevelNews::AtStake.Add(this, [this](std::vector<LevelStake>& stakes) {
        if (EventData && IsWagerLevel())
            stakes.push_back({.picture = App().pictures->Find("events/wager/chest_shut"),
                              .name = rowIds::ID_WAGER,
                              .collected = EventData->CurrentLevel - 1,
                              .target = EventData->MaxLevel});
    });
    LevelPlayMonitor::Instance()->Finished.Add(this, [this](const LevelReport& level) {
        if (EventData && IsWagerLevel())
            SendWagerLevelHit(EventData->CurrentLevel, level, std::to_string(EventData->Multiplier) + "x");
    });
    Weekend::Join(NAME, [this] { return IsWagerWeekend(); });
    WagerReminders::Instance();
    JoinMap();
    TesterCommands::AddSwitch(NAME, "Test Wager: ", WagerEventData::TestWager);
}

void WagerEventManager::JoinMap() {
    MapRoom::Join({.button = "wager/WagerEventBtn", .group = MapGroup::Timed, .end = [this] {
                       return EventData.EndTime();
                   }});
    ShowAdPopup::Ask(MapStep::WagerResult, [this] {
        const bool isOver =
            EventData && !EventData->EndPopupShown && (EventData->IsRowWon() || EventData->IsLost());
        if (isOver && !EventData->WasEntered()) {
            Settle(); // who only closed the invitation has nothing to be told
            return ShowAdPopup::NOTHING;
        }
        return std::exchange(hasNews, false) || isOver ? WagerEventPopup::Open() : ShowAdPopup::NOTHING;
    });
    ShowAdPopup::Ask(MapStep::WagerStart,
                     [this] { return CanStartEvent() ? ShowEventStartPopUp() : ShowAdPopup::NOTHING; });
}

void WagerEventManager::SaveData() const {
    EventData.Save();
    Changed();
}

// --- When there is one

bool WagerEventManager::IsUnlocked() {
    return ENABLE_WAGER_EVENT && UnlockManager::MaxLevelUnlocked() >= WAGER_UNLOCK_LEVEL;
}

bool WagerEventManager::CanStartEvent() const {
    if (!IsUnlocked() || ItemManager::PiggyBank().state() == ItemManager::PiggyState::Locked ||
        !ZibEventManager::Instance()->IsReady(COOLDOWN, true) || IsEventLive())
        return false;
    const bool isSettled = !EventData || EventData->EndPopupShown;
    if (WagerEventData::TestWager())
        return isSettled;
    return Weekend::CanBegin() && (isSettled || EventData->NextEventTime <= ZibUnbiasedTime::UtcNow()) &&
           Weekend::IsFreeFor(NAME);
}

bool WagerEventManager::IsWagerWeekend() const {
    return EventData && Weekend::IsHeldUntil(EventData->NextEventTime);
}

bool WagerEventManager::IsLastAttempt() const {
    return EventData && EventData->Attempts >= WagerEventData::MAXATTEMPTS;
}

ShowAdPopup::Wait WagerEventManager::ShowEventStartPopUp() {
    const size_t index = CurrentSelectedIndex();
    EventData = WagerEventData::Begin(MAXLEVELS.at(index), MULTIPLIERS.at(index), EntryCost());
    SaveData();
    WagerReminders::Instance()->Renew();
    ZibFirebaseAnalytics::SendEventStartHit(NAME);
    return WagerEventPopup::Open();
}

void WagerEventManager::IntroSeen() {
    if (!EventData || std::exchange(EventData->IntroShowed, true))
        return;
    SaveData();
}

// --- The stake

/// Half of what the last levels have earned.
int WagerEventManager::EntryCost() {
    constexpr int LEVELS = 20, LEAST = 15, MOST = 500;
    const int newest = UnlockManager::MaxLevelUnlocked();
    int earned = 0;
    for (int level = newest; level > newest - LEVELS && level >= 1; --level)
        earned += ItemManager::GetEarningByLevel(level);
    return std::clamp(earned / 2, LEAST, MOST);
}

TimeSpan WagerEventManager::GetWonRemainingTime() const {
    return std::max(ZibEventManager::Instance()->GetTimeRemaining(WON_COOLDOWN), TimeSpan());
}

void WagerEventManager::SkipWait() {
    ZibEventManager::Instance()->NowEvent(WON_COOLDOWN);
    Changed();
}

bool WagerEventManager::Pay() {
    if (!IsEventLive() || EventData->Entered || EventData->IsLost())
        return false;
    return ItemManager::Instance()->Buy(EventData->EntryCost, ReasonLabel::WagerEvent, false, [this] {
        EventData->IntroShowed = EventData->Entered = true;
        SetWagerLevels();
        SaveData();
        WagerReminders::Instance()->Renew();
    });
}

/// The same ones until the row is won.
std::vector<int> WagerEventManager::SetWagerLevels() const {
    auto levels = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(PP_LEVEL_SET);
    if (!levels.empty())
        return levels;
    const WagerLevelSets& sets = WagerLevelSets::Instance();
    const bool isFirst = !App().obscuredStore->HasKey(PP_FIRST_TIME);
    App().obscuredStore->SetBool(PP_FIRST_TIME, true);
    levels = CurrentSelectedIndex() > 0 ? ZibRandom::pickRandom(sets.five)
             : isFirst                  ? sets.first
                                        : ZibRandom::pickRandom(sets.three);
    ZibJsonConvert::SerializeObscuredPrefs(PP_LEVEL_SET, levels);
    return levels;
}

bool WagerEventManager::Play() {
    if (!IsEventLive() || !EventData->Entered || EventData->IsLost() || EventData->IsRowWon())
        return false;
    BoostManager::Instance()->ClearSelectedBooster(); // chosen for a level of the map that wasn't played
    const std::vector<int> levels = SetWagerLevels();
    const size_t next = std::min(size_t(EventData->CurrentLevel - 1), levels.size() - 1);
    App().obscuredStore->Together([&] {
        ++EventData->Attempts;
        SaveData();
        PlayedLevel::Open(levels.at(next), WagerLevel::NAME);
    });
    ZibLoading::GoTo(Constants::Levels::GAME);
    return true;
}

void WagerEventManager::MarkLevelComplete() {
    if (!EventData)
        return;
    hasNews = true;
    --EventData->Attempts;
    ++EventData->CurrentLevel;
    if (EventData->IsRowWon())
        ZibEventManager::Instance()->ResetRegisterEventHours(WON_COOLDOWN, WON_COOLDOWN_HOURS);
    SaveData();
}

void WagerEventManager::MarkLevelLost() {
    if (!EventData)
        return;
    hasNews = true;
    EventData->CurrentLevel = 1;
    EventData->Entered = false;
    EventData->PiggyCoinAvailable = true;
    SaveData();
}

// --- What it pays

std::optional<GiftReward> WagerEventManager::TakeHalfStake() {
    if (!EventData || EventData->Entered || !EventData->PiggyCoinAvailable)
        return std::nullopt;
    using enum ItemManager::PiggyState;
    const auto bank = ItemManager::PiggyBank().state();
    const int coins = bank == Open || bank == Full ? EventData->EntryCost / 2 : 0; // as the makers hear it
    std::optional<GiftReward> half;
    App().obscuredStore->Together([&] {
        EventData->PiggyCoinAvailable = false;
        if (bank == Open)
            PendingGifts::Add({half.emplace(GiftType::PIGGY_GEMS, coins, ReasonLabel::WagerEvent)});
        SaveData();
    });
    if (bank == Full)
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_PIGGY_FULL), 2.5f);
    SendWagerResult(EventData->Attempts, coins, EventData->MaxLevel, "AttemptLost");
    return half;
}

std::optional<GiftReward> WagerEventManager::Settle() {
    if (!EventData || EventData->EndPopupShown || (!EventData->IsRowWon() && !EventData->IsLost()))
        return std::nullopt;
    const bool isWon = EventData->IsRowWon();
    ReportEnd(isWon);
    std::optional<GiftReward> prize;
    App().obscuredStore->Together([&] {
        EventData->EndPopupShown = true;
        if (isWon) {
            prize.emplace(GiftType::GEMS, EventData->Prize(), ReasonLabel::WagerEvent);
            PendingGifts::Add({*prize});
            App().obscuredStore->SetInt(PP_INDEX, int((CurrentSelectedIndex() + 1) % MAXLEVELS.size()));
            App().obscuredStore->DeleteKey(PP_LEVEL_SET);
        } else if (EventData->WasEntered()) {
            ZibEventManager::Instance()->ResetRegisterEventHours(COOLDOWN, COOLDOWN_HOURS);
        }
        SaveData();
    });
    WagerReminders::Instance()->Renew();
    return prize;
}

void WagerEventManager::ReportEnd(bool isWon) const {
    ZibFirebaseAnalytics::SendEventFinishHit(NAME, EventData->Attempts, WagerEventData::MAXATTEMPTS,
                                             isWon ? "Win" : "Lost");
    if (isWon && EventData->MaxLevel < MAXLEVELS.back())
        return; // the five are still to come
    const int done = CompletedLevels(*EventData);
    ZibFirebaseAnalytics::SendEventEndHit({.eventName = NAME,
                                           .eventType = "Active",
                                           .result = done < ALL_LEVELS ? "Lost" : "Win",
                                           .other = std::to_string(EventData->Attempts),
                                           .playTime = EventData->TimeSpentInSec,
                                           .taskDone = done,
                                           .totalTask = ALL_LEVELS,
                                           .completionRate = double(done) / ALL_LEVELS});
}

} // namespace orbrush
