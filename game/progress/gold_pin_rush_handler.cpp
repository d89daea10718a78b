#include "game/progress/gold_pin_rush_handler.h"

#include "game/core/kinds/boost_type.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

struct GoldRushData {
    int CurrentStreak = GoldPinRushHandler::GOLD_RUSH_MAX_STREAK;
    static void Describe(Members& m) { m.Add("CurrentStreak", &GoldRushData::CurrentStreak); }
};

void Save(int streak) {
    ZibJsonConvert::SerializeObscuredPrefs(GoldPinRushHandler::GOLD_RUSH_DATA_KEY, GoldRushData{streak});
}

} // namespace

int GoldPinRushHandler::GetCurrentLevel() {
    return ZibJsonConvert::DeserializeObscuredPrefs(GOLD_RUSH_DATA_KEY, GoldRushData()).CurrentStreak;
}

void GoldPinRushHandler::GoldRushLevelUP() {
    if (const int streak = GetCurrentLevel(); streak < GOLD_RUSH_MAX_STREAK)
        Save(streak + 1);
}

void GoldPinRushHandler::ResetGoldPinRush() {
    Save(-1);
}

std::vector<BoostType> GoldPinRushHandler::GetBoostForCurrentLevel() {
    const std::vector<BoostType> powers{BoostType::ThunderBubble, BoostType::Bomb_Board,
                                        BoostType::BigBomb_Board};
    const int streak = GetCurrentLevel();
    if (streak < 0 || streak > GOLD_RUSH_MAX_STREAK)
        return {};
    return {powers.begin(), powers.begin() + streak + 1};
}

} // namespace orbrush
