#include "game/events/race/race_rival.h"

#include "game/core/random.h"
#include "game/core/store/random_name.h"
#include "game/players/player_data.h"
#include "game/progress/global_data.h"

#include <set>

namespace orbrush::MultiplayerRace {
namespace {

constexpr int FACES = 5;

/// How often somebody sits down to play, and how well they do then.
struct Habits {
    float sessionGap = 0; // seconds
    float quitChance = 0; // percent, after each level
    float winChance = 0;  // percent
};

Habits HabitsOf(PlayerType type) {
    switch (type) {
    case PlayerType::ActiveBot:
        return {2700, 10, 80};
    case PlayerType::GoodBot:
        return {5400, 20, 75};
    case PlayerType::PassiveBot:
        return {10800, 30, 65};
    case PlayerType::LoserBot:
        return {43200, 40, 50};
    default: // a chaser goes by the player
        return {};
    }
}

/// Later levels are harder for everybody.
float Skill(int level) {
    return level <= 200 ? 1.1f : level < 1000 ? 1.0f : 0.9f;
}

float SecondsFor(int level, const Habits& habits) {
    constexpr float A_BALL = 10, BETWEEN_LEVELS = 60;
    constexpr int MOST_TRIES = 6;
    const LevelConfigData* config = GlobalData::GetLevelConfig(level);
    const float aTry = config ? float(config->AverageBalls) * A_BALL : BETWEEN_LEVELS;
    const float chance = Skill(level) * habits.winChance;
    if (ZibRandom::getRandomWeightageBool(chance))
        return BETWEEN_LEVELS + aTry;
    float seconds = aTry;
    for (int tries = 1; tries < MOST_TRIES && !ZibRandom::getRandomWeightageBool(chance); ++tries)
        seconds += aTry;
    return BETWEEN_LEVELS + seconds;
}

void DrawTimeline(BasePlayer& bot, int startLevel, bool isForBeginners) {
    constexpr float A_MINUTE = 60, SLOWER = 2;
    const Habits habits = HabitsOf(bot.playerType);
    float time = SecondsFor(startLevel, habits) + A_MINUTE * float(App().random.Range(2, 10));
    for (int step = 0; step < STEPS; ++step) {
        if (step > 0) {
            if (ZibRandom::getRandomWeightageBool(habits.quitChance))
                time += habits.sessionGap;
            time += SecondsFor(startLevel + step, habits);
        }
        bot.LevelFinishTimeline.at(size_t(step)) = isForBeginners ? time * SLOWER : time;
    }
}

std::array<PlayerType, TotalPlayers - 1> DrawTypes() {
    using enum PlayerType;
    return {ZibRandom::getRandomBool() ? ActiveBot : ChaserBot,
            ZibRandom::getRandomBool() ? PassiveBot : LoserBot,
            ZibRandom::pickRandom(GoodBot, ActiveBot, ChaserBot),
            ZibRandom::getRandomBool() ? GoodBot : PassiveBot};
}

/// No two of a race have the same, nor does anybody look like the player.
template <class T> T DrawNew(std::set<T>& taken, T (*draw)()) {
    T drawn = draw();
    while (!taken.insert(drawn).second)
        drawn = draw();
    return drawn;
}

} // namespace

std::vector<BasePlayer> RaceRival::Draw(int startLevel, bool isForBeginners,
                                        const std::vector<std::string>& countries) {
    std::vector<BasePlayer> bots;
    std::set<std::string> names;
    std::set<int> faces = {PlayerData::GetMyPlayerData().AvtaarId};
    for (const PlayerType type : DrawTypes()) {
        BasePlayer& bot = bots.emplace_back();
        bot.playerType = type;
        bot.avtaarId = DrawNew<int>(faces, [] { return App().random.Range(0, FACES); });
        bot.playerName = DrawNew<std::string>(names, [] { return RandomNameUtil::GetRandomName(); });
        bot.lastLevel = bot.currentLevel = startLevel;
        bot.Country = ZibRandom::pickRandom(countries);
        DrawTimeline(bot, startLevel, isForBeginners);
    }
    return bots;
}

} // namespace orbrush::MultiplayerRace
