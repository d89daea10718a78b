#include "game/events/build_o_clock/build_o_clock_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/events/build_o_clock/build_o_clock_progress_ui.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/map/room/map_room.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"

namespace orbrush {
namespace {

using Theme = BuildOClockThemeType;

constexpr const char* PINS = "BuildOClock"; // what a won level brings to it
constexpr int BUILD_O_CLOCK_UNLOCK_LEVEL = 51;
const RemoteSwitch ENABLE_BUILD_O_CLOCK("enable_build_o_clock", true);
constexpr TesterSwitch TestPinFest{"TestPinFest", TesterSwitch::UNTIL_END};
enum Day { Sunday = 0, Wednesday = 3, Saturday = 6 };

const char* NameOf(Theme theme) {
    return theme == Theme::Building ? "PrismTide" : "PinFest";
}

Theme ThemeOfTheDay() {
    if (ZibTesterTool::isTester() && EnhancedDebugTool::TestMapCentreEvent())
        return TestPinFest() ? Theme::Building : Theme::Map;
    return ZibUnbiasedTime::UtcNow().DayOfWeek() == Saturday ? Theme::Map : Theme::Building;
}

bool IsDayOfOne(DateTime date) {
    const int day = date.DayOfWeek();
    return day == Sunday || day == Wednesday || day == Saturday;
}

} // namespace

void BuildOClockManager::Init() {
    EventData.KeepFor(*this);
    ReportFacts::All().liveEvents.push_back(
        [this] { return IsEventLive() ? "+" + std::string(NameOf(EventData->Theme)) : ""; });
    reminder.KeepFor(*this);
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (IsEventLive())
            won.brought[PINS] = 1;
    });
    LevelNews::Won(WinStep::FirstTry).Add(this, [this](const WonLevel& won) {
        if (won.Brought(PINS) > 0)
            IncrementTotalGoldPins();
    });
    MapRoom::Join({.button = "build_o_clock/MapButton", .group = MapGroup::Timed, .end = [this] {
                       return EventData.EndTime();
                   }});
    ShowAdPopup::Ask(MapStep::BuildOClock, [this] { return ShowingAnyPopup(); });
    TesterCommands::Add(
        {.group = "Build o'clock",
         .name = "+1 pin",
         .run = [this] { IncrementTotalGoldPins(); },
         .isShown = [this] { return IsEventLive(); },
         .hold = {.toast = [](int times) { return "+" + std::to_string(times) + " Gold Pins"; }}});
    TesterCommands::AddSwitch("Build o'clock", "POR Test\n", TestPinFest);
}

void BuildOClockManager::SaveData() const {
    EventData.Save();
    Changed();
}

// --- When there is one

bool BuildOClockManager::IsEventUnlocked() {
    return ENABLE_BUILD_O_CLOCK && UnlockManager::MaxLevelUnlocked() >= BUILD_O_CLOCK_UNLOCK_LEVEL;
}

bool BuildOClockManager::IsPerfectDayToStartEvent() {
    return IsDayOfOne(ZibUnbiasedTime::UtcNow());
}

bool BuildOClockManager::CanStartEvent() const {
    return IsEventUnlocked() && !IsEventLive() && IsPerfectDayToStartEvent() &&
           StoredWait(PP_NEXT_START_DATE, TimeSpan::FromDays(1)) <= ZibUnbiasedTime::UtcNow();
}

// --- From start to end

/// One that ran out while the player was away has ended already: its button has seen to that.
ShowAdPopup::Wait BuildOClockManager::ShowingAnyPopup() {
    const bool isNew = CanStartEvent();
    if (isNew)
        StartEvent();
    return isNew || IsRewardAvailable() ? BuildOClockProgressUI::Open() : ShowAdPopup::NOTHING;
}

void BuildOClockManager::StartEvent() {
    EventData = BuildOClockEvent::Begin(EVENT_TIME_IN_MINUTES, ThemeOfTheDay());
    EventData->IsIntroShown = true;
    SaveData();
    reminder.Cancel();
    ZibFirebaseAnalytics::SendEventStartHit(NameOf(EventData->Theme));
}

/// The next one begins on a later day than that on which this one was over, whenever the player comes to see
/// it.
void BuildOClockManager::FinishEvent() {
    if (!EventData || EventData->IsEventEndNotified)
        return;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    App().obscuredStore->Together([&] {
        EventData->IsEventEndNotified = true;
        EventData->EndTime = std::min(EventData->EndTime, now);
        ZibObscuredPrefs::SetDate(PP_NEXT_START_DATE, EventData->EndTime.Date() + TimeSpan::FromDays(1) -
                                                          TimeSpan::FromSeconds(1));
        SaveData();
    });
    reminder.Schedule();
    const int pins = EventData->TotalGoldPinsCollected, target = EventData->TargetGoldPins;
    ZibFirebaseAnalytics::SendEventFinishHit(NameOf(EventData->Theme), pins, target,
                                             pins > target ? "Win" : "Lost");
}

/// Of the next one, on its first day, at the hour at which the last one was over.
int BuildOClockManager::ScheduleReminder() const {
    if (!IsEventUnlocked() || !EventData || !EventData->IsEventEndNotified)
        return LocalNotifications::NONE;
    DateTime next = EventData->EndTime + TimeSpan::FromDays(1);
    while (!IsDayOfOne(next))
        next = next + TimeSpan::FromDays(1);
    const int seconds = int((next - ZibUnbiasedTime::UtcNow()).TotalSeconds());
    return seconds > 0 ? LocalNotifications::Instance()->SchedulePrismTide(seconds)
                       : LocalNotifications::NONE;
}

// --- Pins and chests

void BuildOClockManager::IncrementTotalGoldPins() {
    if (!EventData || EventData->IsEventEndNotified)
        return;
    ++EventData->TotalGoldPinsCollected;
    SaveData();
}

bool BuildOClockManager::IsRewardAvailable() const {
    if (!IsEventLive() || EventData->Chest() == 0)
        return false;
    const auto chest = EventData->RewardTaken.find(EventData->Chest());
    return chest != EventData->RewardTaken.end() && !chest->second;
}

std::vector<GiftReward> BuildOClockManager::TakeRewards() {
    if (!IsRewardAvailable())
        return {};
    const std::vector<GiftReward> rewards = BuildOClockEvent::RewardsOf(EventData->Chest());
    App().obscuredStore->Together([&] {
        PendingGifts::Add(rewards);
        EventData->Take(EventData->Chest());
        SaveData();
        if (EventData->TakenChests() == BuildOClockEvent::CHESTS)
            FinishEvent();
    });
    return rewards;
}

} // namespace orbrush
