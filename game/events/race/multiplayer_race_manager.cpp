#include "game/events/race/multiplayer_race_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/events/race/race_pop_ups.h"
#include "game/events/race/race_reports.h"
#include "game/events/race/race_rivals.h"
#include "game/level/ending/won_level.h"
#include "game/level/event_tracker.h"
#include "game/level/level_news.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/map/when_map_opens.h"
#include "game/progress/global_data.h"
#include "game/reminders/local_notifications.h"
#include "game/services/config/remote_value.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/tournament/zibas_tournament_manager.h"

#include <ranges>

namespace orbrush {
namespace {

using MultiplayerRace::MultiplayerRaceData;

constexpr int RACE_UNLOCK_LEVEL = 31;
constexpr int EVERY = 30; // levels
constexpr int RACES_FOR_BEGINNERS = 3;
constexpr int NEAR_THE_END = 5, NEAR_THE_START = 16; // levels that are left
constexpr TimeSpan PAUSE = TimeSpan::FromHours(24);

const RemoteSwitch ENABLE_MULTIPLAYER_RACE("enable_multiplayer_race_v3", true);
constexpr TesterSwitch TestRaceForTesters{"RACE_TEST_KEY"};

bool IsSwitchedOn() {
    return ENABLE_MULTIPLAYER_RACE || TestRaceForTesters();
}

bool IsRaceUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= RACE_UNLOCK_LEVEL;
}

int RacesDone() {
    return App().obscuredStore->GetInt(MultiplayerRaceManager::TOTAL_RACES);
}

} // namespace

/// A race that the player has passed without having closed it is over.
void MultiplayerRaceManager::Init() {
    localData.Load();
    if (localData && localData->RaceEndLevel < UnlockManager::MaxLevelUnlocked())
        localData.reset();
    localData.Save();
    WhenMapOpens(this, [this] { MapOpened(); });
    reminder.KeepFor(*this);
    TesterCommands::AddSwitch("Race", "Race Test: ", TestRaceForTesters);
    JoinLevels();
    JoinMap();
    ZibasTournamentManager::OnLeaderboardRefresh.Add(this, [this] {
        std::vector<std::string> countries;
        if (const auto& world = ZibasTournamentManager::Instance()->globalLb)
            for (const TourneyLeaderboardItem& row : world->Table)
                countries.push_back(row.PlayerData.value_or(PlayerData()).Country);
        OnGlobalLeaderboardRefresh(countries);
    });
}

void MultiplayerRaceManager::JoinLevels() {
    LevelNews::Won(WinStep::Newest).Add(this, [this](const WonLevel& won) {
        if (!IsRaceStarted())
            return;
        localData->NoteMyLevel(won.level + 1);
        localData.Save();
    });
    EventTracker::Follow(LevelKind::USUAL, localData, [this] { return IsRaceStarted(); });
}

void MultiplayerRaceManager::JoinMap() {
    MapRoom::Join({.button = "race/RaceButton", .group = MapGroup::Lasting});
    LevelMarks::Join({.place = MarkPlace::Above,
                      .order = 2,
                      .isOn = [this](int level) { return IsRaceStarted() && level == GetRaceEndLevel(); },
                      .mark = "race/Flag"});
    EventsPanelManager::Join({.panel = "race/RacePanel", .isLive = [this] { return IsRaceStarted(); }});
    EventsPanelManager::Announce({RACE_UNLOCK_LEVEL, rowIds::ID_RACE, "events/race"});
    ShowAdPopup::Ask(MapStep::RaceResult,
                     [this] { return IsRaceEnded() ? MR_EndPopUp::Open() : ShowAdPopup::NOTHING; });
    ShowAdPopup::Ask(MapStep::NewRace, [this] {
        CheckForNewRace();
        return IsNewRacePopUpPending() ? MR_BeginPopUp::Open() : ShowAdPopup::NOTHING;
    });
}

// --- How it stands

bool MultiplayerRaceManager::IsRaceStarted() const {
    return localData && localData->NewRacePopUpShown && !localData->HasPlayersFinishedRace();
}

bool MultiplayerRaceManager::IsNewRacePopUpPending() const {
    const int level = UnlockManager::MaxLevelUnlocked();
    return localData && level >= localData->RaceStartLevel && !localData->NewRacePopUpShown &&
           level >= raceCancelledForEndLvl;
}

std::vector<MultiplayerRace::BasePlayer> MultiplayerRaceManager::GetLeaderboard() const {
    return localData ? localData->GetLeaderboard() : std::vector<BasePlayer>();
}

int MultiplayerRaceManager::GetMyPositionInRace() const {
    return localData ? localData->GetMyPosition() : MultiplayerRace::TotalPlayers;
}

int MultiplayerRaceManager::PrizeOf(int place) {
    constexpr int PRIZES[] = {30, 20, 10};
    return place >= 1 && place <= int(std::size(PRIZES)) ? PRIZES[place - 1] : 0;
}

bool MultiplayerRaceManager::IsTimeKnown() {
    return ItemManager::IsUnbiasedTimeReady();
}

// --- From start to end

void MultiplayerRaceManager::CheckForNewRace() {
    const int level = UnlockManager::MaxLevelUnlocked();
    const DateTime next = StoredWait(COOLDOWN, PAUSE);
    if (!IsSwitchedOn() || !IsTimeKnown() || !IsRaceUnlocked() || level % EVERY != 1 ||
        next >= ZibUnbiasedTime::UtcNow() || (localData && localData->NewRacePopUpShown) ||
        level < raceCancelledForEndLvl)
        return;
    localData = MultiplayerRaceData::StartNewRace(level, RacesDone() < RACES_FOR_BEGINNERS, Countries());
    localData.Save();
}

std::vector<std::string> MultiplayerRaceManager::Countries() {
    const auto top = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<std::string>>(TOP_COUNTRIES);
    if (!top.empty())
        return top;
    const auto all = std::views::values(GlobalData::ISO_MAP());
    return {all.begin(), all.end()};
}

void MultiplayerRaceManager::OnGlobalLeaderboardRefresh(const std::vector<std::string>& countries) {
    std::vector<std::string> top;
    for (const std::string& country : countries)
        if (!country.empty() && std::ranges::find(top, country) == top.end())
            top.push_back(country);
    if (!top.empty())
        ZibJsonConvert::SerializeObscuredPrefs(TOP_COUNTRIES, top);
}

void MultiplayerRaceManager::SetBoolForNewRacePopUp() {
    if (!localData)
        return;
    localData->Begin();
    localData.Save();
    raceCancelledForEndLvl = -1;
    RankSeen = 0;
    LevelMarks::Refresh();
    MR_MapIconCanvas::ShowFriendsIcon();
    OnRaceStart();
}

void MultiplayerRaceManager::CancelNewRace() {
    raceCancelledForEndLvl = GetRaceEndLevel();
    CoolDown();
}

void MultiplayerRaceManager::CoolDown() {
    App().obscuredStore->Together([this] {
        localData.reset();
        ZibObscuredPrefs::SetDate(COOLDOWN, ZibUnbiasedTime::UtcNow() + PAUSE);
        localData.Save();
    });
    reminder.Cancel();
    LeaveMap();
}

void MultiplayerRaceManager::LeaveMap() {
    LevelMarks::Refresh();
    OnRaceDataRefresh();
}

std::optional<GiftReward> MultiplayerRaceManager::OnRaceEnd() {
    if (!localData)
        return std::nullopt;
    const int place = GetMyPositionInRace(), level = UnlockManager::MaxLevelUnlocked();
    const std::string rank = std::to_string(place), result = PrizeOf(place) > 0 ? "Win" : "Lost";
    ZibFirebaseAnalytics::SendEventEndHit({.eventName = "MultiplayerRace",
                                           .eventType = "Active",
                                           .result = result,
                                           .other = rank,
                                           .playTime = localData->TimeSpentInSec,
                                           .levelsPlayed = level - localData->RaceStartLevel});
    SendRaceFinishHit(localData->RaceStartLevel, level, place, result);
    SendRaceHit(rank, level, (App().DeviceTime() - localData->RaceStartTime).TotalSeconds(),
                (ZibUnbiasedTime::UtcNow() - localData->RaceActualStartTime).TotalSeconds());

    std::optional<GiftReward> prize;
    App().obscuredStore->Together([&] {
        if (const int gems = PrizeOf(place); gems > 0) {
            prize.emplace(GiftType::GEMS, gems, ReasonLabel::MultiplayerRace);
            PendingGifts::Add({*prize});
        }
        App().obscuredStore->SetInt(TOTAL_RACES, RacesDone() + 1);
        CoolDown();
    });
    return prize;
}

// --- The rivals move on while the player is in levels or away

void MultiplayerRaceManager::MapOpened() {
    if (!IsRaceStarted())
        return;
    for (DateTime* past : {&localData->RaceActualStartTime, &localData->RaceLostTime})
        MendWait(*past, TimeSpan());
    localData->UpdateLevel();
    if (localData->IsFinishedByOthers() && localData->RaceLostTime == DateTime())
        localData->RaceLostTime = ZibUnbiasedTime::UtcNow();
    Remind();
    localData.Save();
    MR_MapIconCanvas::ShowFriendsIcon();
}

void MultiplayerRaceManager::RefreshPause() {
    if (!Constants::Levels::IsMap() || !IsRaceStarted())
        return;
    localData->UpdateLevel();
    localData.Save();
    OnRaceDataRefresh();
}

void MultiplayerRaceManager::RivalsSeen() {
    if (!localData)
        return;
    for (BasePlayer& bot : localData->Bots)
        bot.lastLevel = bot.currentLevel;
    localData.Save();
}

// --- Its reminders: one soon after the start, one on the way

int MultiplayerRaceManager::LevelsLeft() const {
    return GetRaceEndLevel() - UnlockManager::MaxLevelUnlocked();
}

void MultiplayerRaceManager::Remind() {
    if (LevelsLeft() < NEAR_THE_END)
        return reminder.Cancel();
    bool& isScheduled = LevelsLeft() >= NEAR_THE_START ? localData->isRaceStartNotiScheduled
                                                       : localData->isRaceHalfWayNotiScheduled;
    if (std::exchange(isScheduled, true))
        reminder.Renew();
    else
        reminder.Schedule();
}

int MultiplayerRaceManager::ScheduleReminder() const {
    constexpr int SECONDS = 1800;
    const bool isAlmostLost = localData && localData->RaceLostTime != DateTime(); // it ends before that
    if (!IsRaceStarted() || isAlmostLost || LevelsLeft() < NEAR_THE_END)
        return LocalNotifications::NONE;
    return LevelsLeft() >= NEAR_THE_START ? LocalNotifications::Instance()->ScheduleRaceStart(SECONDS)
                                          : LocalNotifications::Instance()->ScheduleRaceHalfWay(SECONDS);
}

} // namespace orbrush
