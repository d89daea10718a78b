#include "game/economy/app_config.h"

#include "engine/app/application.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"
#include "game/services/config/config_downloader.h"
#include "game/services/config/fire_config.h"

namespace orbrush {

EnumNames NamesOf(Roulette) {
    return {{"GEM_PART_ONE", 0},  {"GEM_PART_TWO", 1}, {"GEM_PART_THREE", 2}, {"GEM_PART_FOUR", 3},
            {"GEM_PART_FIVE", 4}, {"GEM_PART_SIX", 5}, {"GEM_PART_SEVEN", 6}, {"GEM_PART_EIGHT", 7}};
}

void AppConfig::BoosterPack::Describe(Members& m) {
    m.Add("boost", &BoosterPack::boost);
    m.Add("count", &BoosterPack::count);
}

void AppConfig::RiggedLevel::Describe(Members& m) {
    m.Add("RequiredBalls", &RiggedLevel::RequiredBalls);
    m.Add("CheatingBubblesPhases", &RiggedLevel::CheatingBubblesPhases);
}

AppConfig::RunTimeValues& AppConfig::Switches() {
    return App().Service<RunTimeValues>();
}

int AppConfig::BONUS_WORLD_KEY_TO_OPEN_SILVER() {
    return ZibFireConfig::INFINITE_BONUS_WORLD_TICKET ? 30 : 20;
}

int AppConfig::BONUS_WORLD_KEY_TO_OPEN_GOLD() {
    return ZibFireConfig::INFINITE_BONUS_WORLD_TICKET ? 6 : 4;
}

int AppConfig::GetArrowLength(int level) {
    if (GlobalData::IsBonusWorldLevel())
        return 25;
    return level < 250 ? 40 : level < 1000 ? 35 : 30;
}

float AppConfig::GetBirdSpeed(int level) {
    return level < 50 ? 1 : level < 250 ? 1.25f : level < 500 ? 1.75f : 2;
}

int AppConfig::GetBirdKillGold(bool firstHit) {
    return firstHit ? BIRD_KILL_GOLD_FIRST_TIME.Get() : ZibRandom::pickRandom(BIRD_KILL_GOLD.Get());
}

int AppConfig::SilverGiftCoin() {
    return ZibRandom::pickRandom(GoldGiftSilver.Get());
}

float AppConfig::GetLevelMulti() {
    const int level = UnlockManager::MaxLevelUnlocked();
    return level <= 50     ? 0.6f
           : level <= 250  ? 1
           : level <= 500  ? 1.2f
           : level <= 750  ? 1.4f
           : level <= 1000 ? 1.6f
                           : 1.8f;
}

std::vector<int> AppConfig::GetLocalGiftTime() {
    return ZibTesterTool::isTester() ? std::vector<int>(5, 60) : LocalGiftTime.Get();
}

float AppConfig::GetLocalGiftTimeNew(int sessionGiftNum) {
    const std::vector<int> times = GetLocalGiftTime();
    return GetLevelMulti() * float(times.at(size_t(std::clamp(sessionGiftNum, 0, int(times.size()) - 1))));
}

Roulette AppConfig::GetVideoRouletteReward() {
    int sum = 0;
    for (auto& [part, weight] : VideoRewardWeightage.Get())
        sum += weight;
    int drawn = App().random.Range(0, sum);
    for (auto& [part, weight] : VideoRewardWeightage.Get())
        if ((drawn -= weight) <= 0) // the first part's chance is one better, the last one's that much worse
            return part;
    return Roulette::GEM_PART_FIVE;
}

float AppConfig::GetWebMultiplier() {
    return std::clamp(ConfigDownloader::Instance()->config().setting.Adjust, 0.5f, 2.0f);
}

void AppConfig::AdjustConfigFactor() {
    Switches().configAdjustFactor = GetWebMultiplier();
}

template TunedValue<std::vector<AppConfig::RiggedLevel>>::TunedValue(const char*, bool);
template TunedValue<std::vector<std::vector<AppConfig::BoosterPack>>>::TunedValue(const char*, bool);
template TunedValue<std::vector<GiftReward>>::TunedValue(const char*, bool);
template TunedValue<std::vector<std::vector<GiftReward>>>::TunedValue(const char*, bool);
template TunedValue<std::map<Roulette, int>>::TunedValue(const char*, bool);

} // namespace orbrush
