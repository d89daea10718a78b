#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"

#include <array>
#include <string>
#include <vector>

namespace orbrush::MultiplayerRace {

constexpr int TotalPlayers = 5;
constexpr int STEPS = 20; // levels of a race, the one at its start included

/// How somebody plays. Saves hold the numbers.
enum class PlayerType { ActiveBot, GoodBot, PassiveBot, LoserBot, ChaserBot, Myself, SocialFriend };
EnumNames NamesOf(PlayerType);

/// Somebody who takes part. When a rival reaches which level is drawn before the race begins.
struct BasePlayer {
    int avtaarId = 0;
    std::string playerName;
    bool isPassPurchased = false;
    PlayerType playerType = PlayerType::ActiveBot;
    std::array<float, STEPS> LevelFinishTimeline{}; // seconds after the start, from the first level on
    int lastLevel = 1;                              // where the player has seen them last
    int currentLevel = 1;
    std::string SocialFriendId, Country;

    static void Describe(Members& members);
};

/// A race as it is saved.
struct MultiplayerRaceData {
    int RaceStartLevel = 1, RaceEndLevel = 1;
    bool NewRacePopUpShown = false; // the player has entered it
    DateTime RaceStartTime;         // by the device's clock
    DateTime RaceActualStartTime;
    std::array<float, STEPS> MyLevelFinishTimeline{};
    std::vector<BasePlayer> Bots;
    DateTime RaceLostTime; // when three rivals were seen at the end; the smallest date before that
    bool isRaceStartNotiScheduled = false, isRaceHalfWayNotiScheduled = false;
    int TimeSpentInSec = 0; // in levels

    /// With rivals from these countries, who are slower against a beginner.
    static MultiplayerRaceData StartNewRace(int startLevel, bool isForBeginners,
                                            const std::vector<std::string>& countries);
    /// The player takes part, and now the time runs: the race may have been drawn long ago.
    void Begin();
    /// The rivals are where they should be by now.
    void UpdateLevel();
    /// The player has reached a level. Where the others are at that moment decides who was first.
    void NoteMyLevel(int level);

    /// All five, the first place first.
    std::vector<BasePlayer> GetLeaderboard() const;
    int GetMyPosition() const; // from 1 on
    bool HasPlayersFinishedRace() const;
    bool IsFinishedByOthers() const;

    static void Describe(Members& members);

private:
    void StartClock();
    void FollowTimelines();
    int StepOf(int level) const { return level - RaceStartLevel; }
    float SecondsSinceStart() const;
    float TimeAt(const BasePlayer& player) const;
    int LevelByTimeline(const BasePlayer& bot) const;
    void Chase(BasePlayer& bot) const;
};

} // namespace orbrush::MultiplayerRace
