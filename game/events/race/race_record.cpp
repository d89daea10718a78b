#include "game/events/race/race_record.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/unlock_manager.h"
#include "game/events/race/race_rival.h"
#include "game/players/player_card.h"
#include "game/players/profile_handler.h"

#include <algorithm>

namespace orbrush::MultiplayerRace {
namespace {

constexpr int PRIZED = 3; // places
constexpr TimeSpan LAST_CHANCE = TimeSpan::FromMinutes(30);

BasePlayer Me(const MultiplayerRaceData& race) {
    const PlayerCard card = ProfileHandler::Instance()->GetCard();
    return {.avtaarId = card.face,
            .playerName = card.name,
            .playerType = PlayerType::Myself,
            .LevelFinishTimeline = race.MyLevelFinishTimeline,
            .currentLevel = std::min(UnlockManager::MaxLevelUnlocked(), race.RaceEndLevel),
            .Country = card.country};
}

} // namespace

EnumNames NamesOf(PlayerType) {
    return {{"ActiveBot", 0}, {"GoodBot", 1}, {"PassiveBot", 2},  {"LoserBot", 3},
            {"ChaserBot", 4}, {"Myself", 5},  {"SocialFriend", 6}};
}

void BasePlayer::Describe(Members& m) {
    m.Add("avtaarId", &BasePlayer::avtaarId);
    m.Add("playerName", &BasePlayer::playerName);
    m.Add("isPassPurchased", &BasePlayer::isPassPurchased);
    m.Add("playerType", &BasePlayer::playerType);
    m.Add("LevelFinishTimeline", &BasePlayer::LevelFinishTimeline);
    m.Add("lastLevel", &BasePlayer::lastLevel);
    m.Add("currentLevel", &BasePlayer::currentLevel);
    m.Add("SocialFriendId", &BasePlayer::SocialFriendId);
    m.Add("Country", &BasePlayer::Country);
}

void MultiplayerRaceData::Describe(Members& m) {
    m.Add("RaceStartLevel", &MultiplayerRaceData::RaceStartLevel);
    m.Add("RaceEndLevel", &MultiplayerRaceData::RaceEndLevel);
    m.Add("NewRacePopUpShown", &MultiplayerRaceData::NewRacePopUpShown);
    m.Add("RaceStartTime", &MultiplayerRaceData::RaceStartTime);
    m.Add("RaceActualStartTime", &MultiplayerRaceData::RaceActualStartTime);
    m.Add("MyLevelFinishTimeline", &MultiplayerRaceData::MyLevelFinishTimeline);
    m.Add("Bots", &MultiplayerRaceData::Bots);
    m.Add("RaceLostTime", &MultiplayerRaceData::RaceLostTime);
    m.Add("isRaceStartNotiScheduled", &MultiplayerRaceData::isRaceStartNotiScheduled);
    m.Add("isRaceHalfWayNotiScheduled", &MultiplayerRaceData::isRaceHalfWayNotiScheduled);
    m.Add("TimeSpentInSec", &MultiplayerRaceData::TimeSpentInSec);
}

MultiplayerRaceData MultiplayerRaceData::StartNewRace(int startLevel, bool isForBeginners,
                                                      const std::vector<std::string>& countries) {
    MultiplayerRaceData race;
    race.RaceStartLevel = startLevel;
    race.RaceEndLevel = startLevel + STEPS - 1;
    race.StartClock();
    race.Bots = RaceRival::Draw(startLevel, isForBeginners, countries);
    return race;
}

void MultiplayerRaceData::StartClock() {
    RaceStartTime = App().DeviceTime();
    RaceActualStartTime = ZibUnbiasedTime::UtcNow();
}

void MultiplayerRaceData::Begin() {
    NewRacePopUpShown = true;
    StartClock();
}

// --- Where everybody is

float MultiplayerRaceData::SecondsSinceStart() const {
    return float((ZibUnbiasedTime::UtcNow() - RaceActualStartTime).TotalSeconds());
}

void MultiplayerRaceData::UpdateLevel() {
    FollowTimelines();
    for (BasePlayer& bot : Bots)
        if (bot.playerType == PlayerType::ChaserBot)
            Chase(bot);
}

void MultiplayerRaceData::FollowTimelines() {
    for (BasePlayer& bot : Bots)
        if (bot.playerType != PlayerType::ChaserBot)
            bot.currentLevel = LevelByTimeline(bot);
}

int MultiplayerRaceData::LevelByTimeline(const BasePlayer& bot) const {
    const auto& timeline = bot.LevelFinishTimeline;
    const auto next =
        std::ranges::find_if(timeline, [now = SecondsSinceStart()](float seconds) { return seconds > now; });
    return std::clamp(RaceStartLevel + int(next - timeline.begin()) - 1, RaceStartLevel, RaceEndLevel);
}

/// Never more than two levels ahead of the player.
void MultiplayerRaceData::Chase(BasePlayer& bot) const {
    constexpr int MOST_AHEAD = 2;
    const bool isMoving = App().random.Unit() < 0.25f;
    const int next = bot.currentLevel + 1;
    if (!isMoving || next > RaceEndLevel || next > UnlockManager::MaxLevelUnlocked() + MOST_AHEAD)
        return;
    bot.currentLevel = next;
    bot.LevelFinishTimeline.at(size_t(StepOf(next))) = SecondsSinceStart();
}

void MultiplayerRaceData::NoteMyLevel(int level) {
    FollowTimelines();
    if (const int step = StepOf(level); step >= 0 && step < STEPS)
        MyLevelFinishTimeline.at(size_t(step)) = SecondsSinceStart();
}

// --- Who leads

/// Who came to a level unnoticed, on another device or when the race was over, came there last.
float MultiplayerRaceData::TimeAt(const BasePlayer& player) const {
    const int step = std::clamp(StepOf(player.currentLevel), 0, STEPS - 1);
    const float seconds = player.LevelFinishTimeline.at(size_t(step));
    return step > 0 && seconds == 0 ? SecondsSinceStart() : seconds;
}

std::vector<BasePlayer> MultiplayerRaceData::GetLeaderboard() const {
    std::vector<BasePlayer> standings = Bots;
    standings.push_back(Me(*this));
    std::ranges::stable_sort(standings, [this](const BasePlayer& a, const BasePlayer& b) {
        return a.currentLevel != b.currentLevel ? a.currentLevel > b.currentLevel : TimeAt(a) < TimeAt(b);
    });
    return standings;
}

int MultiplayerRaceData::GetMyPosition() const {
    const std::vector<BasePlayer> standings = GetLeaderboard();
    return 1 +
           int(std::ranges::find(standings, PlayerType::Myself, &BasePlayer::playerType) - standings.begin());
}

bool MultiplayerRaceData::IsFinishedByOthers() const {
    return std::ranges::count(Bots, RaceEndLevel, &BasePlayer::currentLevel) >= PRIZED;
}

bool MultiplayerRaceData::HasPlayersFinishedRace() const {
    if (Bots.empty())
        return false;
    const bool isLost = RaceLostTime != DateTime() && ZibUnbiasedTime::UtcNow() - RaceLostTime > LAST_CHANCE;
    return isLost || UnlockManager::MaxLevelUnlocked() >= RaceEndLevel;
}

} // namespace orbrush::MultiplayerRace
