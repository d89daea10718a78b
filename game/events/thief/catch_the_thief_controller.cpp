#include "game/events/thief/catch_the_thief_controller.h"

#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/thief/minion.h"
#include "game/events/thief/thief_pop_up.h"
#include "game/level/ending/won_level.h"
#include "game/level/event_tracker.h"
#include "game/level/level_news.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/top_map_events.h"
#include "game/map/when_map_opens.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"

#include <algorithm>

namespace orbrush {
namespace {

using namespace MapEvents;

constexpr const char* NAME = "TreasureDash"; // in reports
constexpr const char* CHASED = "Thief";      // a level that was won in time
constexpr const char* PP_HAS_ESCAPED = "CatchTheMinionController.HasEscaped";
constexpr int TREASURE_DASH_UNLOCK_LEVEL = 35;
const RemoteSwitch ENABLE_CATCH_THE_THIEF("enable_catch_the_thief", true);
constexpr double TEST_MINUTES = 5;
constexpr int LAST_TARGET = 49940;

double Minutes() {
    const bool isTest = ZibTesterTool::isTester() && EnhancedDebugTool::TestMapCentreEvent();
    return isTest ? TEST_MINUTES : CatchTheThiefController::Total_Time_Minutes;
}

bool IsTreasureDashUnlocked() {
    return ENABLE_CATCH_THE_THIEF && UnlockManager::MaxLevelUnlocked() >= TREASURE_DASH_UNLOCK_LEVEL;
}

} // namespace

void CatchTheThiefController::Init() {
    EventData.KeepFor(*this);
    ReportFacts::All().liveEvents.push_back([this] { return IsEventIntroShown() ? "+CatchThief" : ""; });
    WhenMapOpens(this, [this] { MapOpened(); });
    reminder.KeepFor(*this);
    JoinLevels();
    JoinMap();
}

/// The last level on the way must be won in time; when the player comes to see it doesn't matter.
void CatchTheThiefController::JoinLevels() {
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (IsEventIntroShown())
            won.brought[CHASED] = 1;
    });
    LevelNews::Won(WinStep::Newest).Add(this, [this](const WonLevel& won) {
        if (!EventData || won.Brought(CHASED) == 0 || won.level + 1 < EventData->TargetLevel)
            return;
        EventData->IsCaught = true;
        EventData.Save();
    });
    LevelNews::WinShown.Add(this, [this](const WonLevel&) {
        if (State() == ThiefState::Caught) // there is nothing to hurry for any more
            reminder.Cancel();
    });
    EventTracker::Follow(LevelKind::USUAL, EventData, [this] { return IsEventLive(); });
}

void CatchTheThiefController::JoinMap() {
    TopMapEvents::Join({.type = eventType::TREASUREDASH,
                        .isLive = [this] { return IsEventIntroShown(); },
                        .finish = [this] { FinishEvent(); },
                        .isUnlocked = IsTreasureDashUnlocked,
                        .panel = "thief/SlotPanel"});
    ShowAdPopup::Ask(MapStep::Thief, [this] { return Greet(); });
}

// --- How it stands

CatchTheThiefController::ThiefState CatchTheThiefController::State() const {
    if (!EventData || EventData->IsRewardGiven)
        return ThiefState::None;
    if (EventData->IsCaught)
        return ThiefState::Caught;
    if (!IsEventLive())
        return IsEventRunning ? ThiefState::RunAway : ThiefState::None;
    return EventData->IsIntroShown ? ThiefState::Idle : ThiefState::ReadyToJump;
}

int CatchTheThiefController::GetTotalLevelsCompleted() const {
    return EventData ? UnlockManager::MaxLevelUnlocked() - EventData->StartingLevel : 0;
}

// --- On the map

void CatchTheThiefController::MapOpened() {
    IsEventRunning = IsEventRunning || IsEventLive();
    if (State() == ThiefState::Idle) {
        MinionAnimation::Place(GetTargetLevel());
        Remind();
    }
}

ShowAdPopup::Wait CatchTheThiefController::Greet() {
    if (State() == ThiefState::None && !StartEvent())
        return ShowAdPopup::NOTHING;
    switch (State()) {
    case ThiefState::ReadyToJump:
        EventData->StartingLevel = std::max(EventData->StartingLevel, UnlockManager::MaxLevelUnlocked());
        EventData->IsIntroShown = IsEventRunning = true;
        EventData.Save();
        ZibFirebaseAnalytics::SendEventStartHit(NAME);
        return MinionAnimation::JumpToTarget(EventData->StartingLevel, GetTargetLevel());
    case ThiefState::Caught:
        return MinionAnimation::OpenCaught(TakeReward().value());
    case ThiefState::RunAway: {
        const ShowAdPopup::Wait told = ThiefPopUp::Open(ThiefPopUp::View::Escaped);
        FinishEvent();
        return told;
    }
    default:
        return ShowAdPopup::NOTHING;
    }
}

/// While the player looks on: it wakes up and flies away.
void CatchTheThiefController::ZibUpdate() {
    if (State() != ThiefState::RunAway || !Constants::Levels::IsMap() || !MinionAnimation::IsThere())
        return;
    MinionAnimation::FlyAway();
    Delay(MinionAnimation::FLIGHT, [] { ShowAdPopup::AskAgain(MapStep::Thief); });
}

// --- From start to end

bool CatchTheThiefController::StartEvent() {
    const int start = UnlockManager::MaxLevelUnlocked();
    const bool isReplaying = MapMessages::LastVisit() >= 2 && start - MapMessages::LastVisit() > 1;
    if (!TopMapEvents::HasInstance() || !TopMapEvents::Instance()->IsTreasureDashReady() || isReplaying)
        return false;
    FinishEvent(); // the last one may have got away while nobody looked
    const int target = ChooseTarget(start);
    if (target >= LAST_TARGET) { // no way is left to flee
        TopMapEvents::Instance()->PassTurn(eventType::TREASUREDASH);
        return false;
    }
    App().obscuredStore->Together([&] {
        EventData = CatchTheThiefEventModel::Begin(Minutes(), start, target);
        TopMapEvents::Instance()->onEventStart(eventType::TREASUREDASH, int(Minutes()));
        EventData.Save();
    });
    return true;
}

/// A bit farther after each catch, and near again after an escape.
int CatchTheThiefController::ChooseTarget(int start) const {
    constexpr int USUAL = 9, NEAREST = 5, FARTHEST = 50;
    int way = App().obscuredStore->GetInt(PP_LVLS_PLAYED_IN_LAST_RUSH_KEY, USUAL) +
              ZibRandom::pickRandom(1, 2, 3, 5);
    if (App().obscuredStore->GetBool(PP_HAS_ESCAPED))
        way = NEAREST + App().random.Range(0, 4);
    way = std::clamp(way, NEAREST, FARTHEST);
    const bool hasBox = LevelMarks::IsOn(start + way, MarkPlace::Right); // an achievement's
    return start + way + (hasBox ? 1 : 0);
}

void CatchTheThiefController::SetTimerOnEventStart() {
    if (!EventData)
        return;
    App().obscuredStore->Together([this] {
        EventData->SetTimerOnEventStart(Minutes());
        TopMapEvents::Instance()->onEventStart(eventType::TREASUREDASH, int(Minutes()));
        EventData.Save();
    });
    Remind();
    Changed();
}

std::optional<GiftReward> CatchTheThiefController::TakeReward() {
    if (State() != ThiefState::Caught)
        return std::nullopt;
    const bool isFireball =
        UnlockManager::Instance()->IsUnlocked(BoostType::Fireball) && ZibRandom::getRandomWeightageBool(30);
    const GiftType booster = isFireball                   ? GiftType::FIREBALL
                             : ZibRandom::getRandomBool() ? GiftType::BOMB
                                                          : GiftType::COLORFUL;
    const GiftReward gift(booster, 2, ReasonLabel::CatchTheThiefReward);
    App().obscuredStore->Together([&] {
        PendingGifts::Add({gift});
        App().obscuredStore->SetInt(PP_LVLS_PLAYED_IN_LAST_RUSH_KEY,
                                    EventData->TargetLevel - EventData->StartingLevel);
        EventData->IsRewardGiven = true;
        FinishEvent();
    });
    return gift;
}

/// The record goes: the next one comes in its turn, however far the player is. Else who is stuck would find
/// the map's slot empty, as nobody else has that turn.
void CatchTheThiefController::FinishEvent() {
    if (!EventData)
        return;
    if (EventData->IsCaught && !EventData->IsRewardGiven)
        return; // it is paid first
    const char* result = EventData->IsRewardGiven ? "Win" : "Lost";
    const int level = UnlockManager::MaxLevelUnlocked();
    ZibFirebaseAnalytics::SendEventEndHit({.eventName = NAME,
                                           .eventType = "Passive",
                                           .result = result,
                                           .playTime = EventData->TimeSpentInSec,
                                           .levelsPlayed = level - EventData->StartingLevel});
    ZibFirebaseAnalytics::SendEventFinishHit(NAME, level, EventData->TargetLevel, result);
    App().obscuredStore->Together([this] {
        App().obscuredStore->SetBool(PP_HAS_ESCAPED, !EventData->IsRewardGiven);
        EventData.reset();
        EventData.Save();
    });
    IsEventRunning = false;
    reminder.Cancel();
    Changed();
}

// --- Its reminders, ten minutes before the end

void CatchTheThiefController::Remind() {
    bool& isScheduled =
        EventData->IsHalfEventFinish() ? EventData->IsHalfWayNotiScheduled : EventData->IsNotiScheduled;
    if (std::exchange(isScheduled, true))
        return;
    reminder.Schedule();
    EventData.Save();
}

int CatchTheThiefController::ScheduleReminder() const {
    const int seconds = int((GetRemainingTime() - LAST_MINUTES).TotalSeconds());
    if (!IsEventIntroShown() || EventData->IsCaught || seconds <= 0)
        return LocalNotifications::NONE;
    return EventData->IsHalfEventFinish()
               ? LocalNotifications::Instance()->ScheduleCatchTheThiefHalfEventFinish(seconds)
               : LocalNotifications::Instance()->ScheduleCatchTheThief(seconds);
}

} // namespace orbrush
