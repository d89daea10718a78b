#include "game/events/collectible/collectible_event_manager.h"

#include "engine/draw/picture.h"
#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/events/collectible/collectible_reports.h"
#include "game/events/collectible/filled_jar.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/top_map_events.h"
#include "game/map/show_ad_popup.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

using namespace CollectibleEvent;

constexpr const char* NAME = "CollectibleEvent"; // in reports
const RemoteSwitch ENABLE_COLLECTIBLE_EVENT("enable_collectible_event", true);
const RemoteNumber COLLECTIBLE_UNLOCK_LEVEL("collectible_unlock_level", 28);
constexpr double TEST_MINUTES = 5;

bool IsCollectibleUnlocked() {
    return ENABLE_COLLECTIBLE_EVENT && UnlockManager::MaxLevelUnlocked() >= COLLECTIBLE_UNLOCK_LEVEL;
}

} // namespace

void CollectibleEventManager::Init() {
    EventModel.KeepFor(*this);
    CurrentTaskIndex = App().obscuredStore->GetInt(PP_TASK_INDEX);
    ReportFacts::All().liveEvents.push_back([this] { return IsEventLive() ? "+Collectible" : ""; });
    JoinLevels();
    JoinMap();
}

void CollectibleEventManager::JoinMap() {
    using namespace MapEvents;
    TopMapEvents::Join({.type = eventType::COLLECTIBLE,
                        .isLive = [this] { return IsEventLive(); },
                        .finish = [this] { FinishEvent(); },
                        .isUnlocked = IsCollectibleUnlocked,
                        .levelStarted = [this] { return LevelStarted(); },
                        .panel = "collectible/SlotPanel"});
    ShowAdPopup::Ask(MapStep::CollectibleReward, [this] {
        if (!IsRewardReady())
            return ShowAdPopup::NOTHING;
        const CollectibleIds kind = BubbleId();
        return FilledJar::Show(kind, TakeReward());
    });
    ShowAdPopup::Ask(MapStep::CollectibleStart, [this] {
        if (!CanStartEvent())
            return ShowAdPopup::NOTHING;
        StartEvent();
        return ShowAdPopup::UntilClosed(ShowEventInfoPopUp());
    });
}

bool CollectibleEventManager::IsTester() {
    return ZibTesterTool::isTester() && EnhancedDebugTool::TestMapCentreEvent();
}

// --- The task

int CollectibleEventManager::CollectedBubbles() const {
    return EventModel ? std::min(EventModel->Task.Counter, EventModel->Task.EndCounter) : 0;
}

Picture CollectibleEventManager::RewardIcon() const {
    return EventModel ? GiftManager::GetGiftIcon(EventModel->Task.Reward.type) : Picture();
}

CollectibleIds CollectibleEventManager::BubbleId() const {
    return EventModel ? EventModel->Task.CollectibleId : CollectibleIds::Heart;
}

Picture CollectibleEventManager::GetTaskSprite() const {
    return PictureOf(BubbleId());
}

std::string CollectibleEventManager::GetTaskDescription() const {
    return TextStrings::GetFmt(rowIds::ID_COLLECTIBLE_POP_BUBBLE, TargetBubbles(),
                               TextStrings::Get(NameOf(BubbleId())));
}

// --- From start to end

bool CollectibleEventManager::CanStartEvent() const {
    return MapEvents::TopMapEvents::HasInstance() &&
           MapEvents::TopMapEvents::Instance()->IsCollectibleReady() && !IsEventLive();
}

void CollectibleEventManager::StartEvent() {
    const double minutes = IsTester() ? TEST_MINUTES : TOTAL_TIME_IN_HOURS * 60;
    App().obscuredStore->Together([&] {
        if (CurrentTaskIndex < 0 || CurrentTaskIndex >= CollectibleEventTasks::Count())
            App().obscuredStore->SetInt(PP_TASK_INDEX, CurrentTaskIndex = 0);
        EventModel = CollectibleEventModel::Begin(CurrentTaskIndex, minutes);
        MapEvents::TopMapEvents::Instance()->onEventStart(MapEvents::eventType::COLLECTIBLE, int(minutes));
        EventModel.Save();
    });
    ZibFirebaseAnalytics::SendEventStartHit(NAME);
    OnEventStart();
}

Ref<Object> CollectibleEventManager::ShowEventInfoPopUp() const {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("CollectibleEventPopUp"));
}

GiftReward CollectibleEventManager::TakeReward() {
    const CollectibleTask& task = EventModel->Task;
    const GiftReward gift(task.Reward.type, task.Reward.quantity, task.Reward.reason);
    App().obscuredStore->Together([&] {
        PendingGifts::Add({gift});
        CurrentTaskIndex = (CurrentTaskIndex + 1) % CollectibleEventTasks::Count();
        App().obscuredStore->SetInt(PP_TASK_INDEX, CurrentTaskIndex);
        EventModel->AssignNewTask(CurrentTaskIndex);
        EventModel.Save();
    });
    OnEventStart();
    return gift;
}

void CollectibleEventManager::FinishEvent() {
    if (!EventModel)
        return;
    const int level = UnlockManager::MaxLevelUnlocked(), done = EventModel->CompletedTasksCount;
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = NAME,
         .eventType = "Passive",
         .playTime = EventModel->TimeSpentInSec,
         .levelsPlayed = level - EventModel->EventStartLevel,
         .taskDone = done,
         .totalTask = CollectibleEventTasks::Count(),
         .completionRate = double(done) / double(CollectibleEventTasks::Count())});
    SendCollectibleEventFinishHit(EventModel->EventStartLevel, level, done);
    EventModel.reset();
    EventModel.Save();
}

} // namespace orbrush
