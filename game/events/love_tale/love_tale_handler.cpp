#include "game/events/love_tale/love_tale_handler.h"

#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/love_tale/love_tale_level_kind.h"
#include "game/events/love_tale/love_tale_map.h"
#include "game/events/love_tale/love_tale_pop_ups.h"
#include "game/events/love_tale/love_tale_reports.h"
#include "game/events/love_tale/love_tale_rewards.h"
#include "game/events/love_tale/love_tale_timer.h"
#include "game/level/event_tracker.h"
#include "game/level/level_news.h"
#include "game/level/level_play_monitor.h"
#include "game/map/room/map_room.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {
const RemoteSwitch ENABLE_LOVETALES("enable_lovetales", true);
constexpr std::array loveTalePrices = {50, 100, 200};
} // namespace

void LoveTaleHandler::Init() {
    EventData.KeepFor(*this);
    if (EventData && !EventData->IsSound())
        EventData.reset();
    GetObject().Add<LoveTaleTimer>();
    JoinLevels();
    JoinMap();
    ReportFacts::All().liveEvents.push_back([this] { return IsLoveTaleEventLive() ? "+LoveTale" : ""; });
    TesterCommands::Add({.group = "Love tale",
                         .name = "Win a level",
                         .run =
                             [this] {
                                 MarkLevelComplete();
                                 ZibLoading::GoTo(Constants::Levels::MAP);
                             },
                         .isShown = [this] { return IsLoveTaleEventLive(); },
                         .closesConsole = true});
}

void LoveTaleHandler::JoinLevels() {
    LevelKind::Join(std::make_unique<LoveTaleLevelKind>());
    EventTracker::Follow(LoveTaleLevelKind::NAME, EventData, [this] { return EventData.has_value(); });
    LevelPlayMonitor::Instance()->Finished.Add(this, &LoveTaleHandler::ReportLevel);
    LevelNews::AtStake.Add(this, &LoveTaleHandler::ShowStake);
    ZibExitDialogUI::Opened.Add(this, [this](ZibExitDialogUI& dialog) {
        if (LoveTaleLevelKind::IsPlayed() && IsLoveTaleEventLive())
            dialog.Warn(App().pictures->Find("stakes/heart_pair"), GetLossWarning());
    });
}

void LoveTaleHandler::JoinMap() {
    SideMap::Offer(std::make_unique<LoveTaleMap>());
    MapRoom::Join({.button = "lovetale/LoveTaleEventOverlay", .group = MapGroup::Timed, .end = [this] {
                       return EventData.EndTime();
                   }});
    ShowAdPopup::Ask(MapStep::SideMap, [this] { return InitializeLoveTales(); });
}

// --- How it stands

bool LoveTaleHandler::IsEventUnlocked() const {
    return ENABLE_LOVETALES && UnlockManager::MaxLevelUnlocked() >= LOVE_TALE_UNLOCK_LEVEL;
}

bool LoveTaleHandler::IsLoveTaleEventLive() const {
    return EventData && EventData->IsIntroShown && EventData->IsEventStarted && !EventData->IsEventEnd;
}

bool LoveTaleHandler::IsEventCleared() const {
    return EventData && EventData->IsIntroShown &&
           EventData->GetClearedLevelseCount() == LoveTaleModel::TOTAL_LEVEL;
}

TimeSpan LoveTaleHandler::GetRemainingWaitingTime() const {
    return EventData ? EventData->WaitTimeForNextAppearance - ZibUnbiasedTime::UtcNow() : TimeSpan();
}

// --- From run to run

bool LoveTaleHandler::IsRightTimeToStartTheEventAgain() const {
    return EventData && !EventData->IsEventStarted && GetRemainingWaitingTime() < TimeSpan();
}

/// The player hears of it a moment later. Only then its time begins.
void LoveTaleHandler::StartLoveTale() {
    LoveTaleModel run;
    run.currentRound = EventData ? EventData->currentRound : 0;
    run.IsEventStarted = run.IsStreakOn = true;
    EventData = run;
    App().obscuredStore->Together([this] {
        App().obscuredStore->SetInt(LT_MAP_VERSION, 0);
        EventData.Save();
    });
    SendLoveTalesMapVersion("V1");
}

void LoveTaleHandler::SetEventEnd() {
    if (!EventData || !EventData->IsEventStarted || EventData->IsEventEnd)
        return;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    EventData->IsEventEnd = true;
    EventData->IsEventStarted = false;
    EventData->EndTime = now;
    EventData->WaitTimeForNextAppearance = now + LoveTaleModel::PAUSE;
    EventData.Save();
    const int done = EventData->currentLevelIndex;
    ZibFirebaseAnalytics::SendEventEndHit(
        {.eventName = "LoveTale",
         .eventType = "Active",
         .result = done < LoveTaleModel::TOTAL_LEVEL ? "Lost" : "Win",
         .other = std::to_string(EventData->stagesClearedCount + 1) + ":" +
                  std::to_string(EventData->currentRound % int(LoveTaleSettings::Instance().levels.size())),
         .playTime = EventData->TimeSpentInSec,
         .taskDone = done,
         .totalTask = LoveTaleModel::TOTAL_LEVEL,
         .completionRate = double(done) / LoveTaleModel::TOTAL_LEVEL});
}

/// The next run plays other levels.
void LoveTaleHandler::FinishClearedRun() {
    App().obscuredStore->Together([this] {
        SetEventEnd();
        ++EventData->currentRound;
        EventData->numberOfToundWithoutClearing = 0;
        EventData.Save();
    });
    LoveTaleEventClearPopup::Open();
}

int LoveTaleHandler::GetPrice() const {
    const int restarts = EventData ? EventData->numberOfToundWithoutClearing : 0;
    return loveTalePrices.at(std::min(size_t(restarts), loveTalePrices.size() - 1));
}

bool LoveTaleHandler::PayForRestart() {
    return ItemManager::Instance()->Buy(GetPrice(), ReasonLabel::LoveTalePurchase, true,
                                        [this] { ResetAndRestart(); });
}

void LoveTaleHandler::ResetAndRestart() {
    EventData->ResetAndRestartEvent();
    EventData.Save();
    SendLoveTalesEntered(1);
}

void LoveTaleHandler::IncreaseVideoCounter() {
    EventData->IncreaseVideoCounter();
    EventData->IsEventFailedShown = false; // who has begun is asked again when the next one can be watched
    EventData.Save();
}

bool LoveTaleHandler::IsAdsTimeCompleted() const {
    return nextVideo < App().DeviceTime();
}

void LoveTaleHandler::SetNextAdTime() {
    constexpr int LEAST = 2, MOST = 5; // minutes
    nextVideo = App().DeviceTime() + TimeSpan::FromMinutes(App().random.Range(LEAST, MOST + 1));
}

// --- Levels

int LoveTaleHandler::GetPlayingLevel(int index) const {
    const auto& groups = LoveTaleSettings::Instance().levels;
    const std::vector<int>& levels = groups.at(size_t(EventData->currentRound) % groups.size());
    return index >= 1 && index <= int(levels.size()) ? levels[size_t(index - 1)] : levels.at(0);
}

std::string LoveTaleHandler::GetStage(int level) {
    return TextStrings::Get(rowIds::ID_LOVETALE_STAGE) + " " +
           std::to_string(LoveTaleModel::GetStageIndex(level - 1) + 1);
}

std::string LoveTaleHandler::GetLevelString() const {
    return TextStrings::Get(rowIds::ID_LEVEL) + " " + std::to_string(currentLevel) + "/" +
           std::to_string(LoveTaleModel::TOTAL_LEVEL);
}

std::string LoveTaleHandler::GetLossWarning() const {
    return TextStrings::GetFmt(rowIds::ID_LOVE_TALE_LEVEL_EXIT_ALERT,
                               EventData ? EventData->GetFailPoint() + 1 : 1);
}

void LoveTaleHandler::PlayLevel() {
    PlayedLevel::Open(GetPlayingLevel(currentLevel), LoveTaleLevelKind::NAME);
    ZibLoading::GoTo(Constants::Levels::GAME);
}

void LoveTaleHandler::MarkLevelComplete() {
    if (!EventData || EventData->IsEventEnd)
        return;
    lastLevelWon = true;
    EventData->MarkLevelComplete();
    EventData.Save();
}

void LoveTaleHandler::ResetCurrentActiveStage() {
    if (!EventData || EventData->IsEventEnd)
        return;
    lastLevelWon = false;
    EventData->ResetCurrentActiveStage();
    EventData.Save();
}

void LoveTaleHandler::ReportLevel(const LevelReport& level) {
    if (LoveTaleLevelKind::IsPlayed() && EventData)
        SendLoveTalesLevelHit(EventData->currentRound % int(LoveTaleSettings::Instance().levels.size()),
                              currentLevel, level);
}

void LoveTaleHandler::ShowStake(std::vector<LevelStake>& stakes) {
    if (LoveTaleLevelKind::IsPlayed())
        stakes.push_back(
            {App().pictures->Find("stakes/heart_pair"), rowIds::ID_LOVETALE_STAGE,
             LoveTaleModel::GetMappedIndex(currentLevel - 1),
             LoveTaleModel::GetMaxCountPerStage(LoveTaleModel::GetStageIndex(currentLevel - 1))});
}

} // namespace orbrush
