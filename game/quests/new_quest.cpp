#include "game/quests/new_quest.h"

#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr BoostType BOOSTERS[] = {BoostType::Magic, BoostType::ThunderBubble, BoostType::Bomb,
                                  BoostType::Fireball};
constexpr int COLOR_COUNT = 3;

/// Up to level 50, up to 150, and above.
template <class T> T ByLevel(T beginner, T advanced, T expert) {
    const int level = UnlockManager::MaxLevelUnlocked();
    return level <= 50 ? beginner : level <= 150 ? advanced : expert;
}

std::vector<BoostType> UnlockedBoosters() {
    std::vector<BoostType> unlocked;
    std::ranges::copy_if(BOOSTERS, std::back_inserter(unlocked),
                         [](BoostType boost) { return UnlockManager::Instance()->IsUnlocked(boost); });
    return unlocked;
}

/// Who has won every level gets no more stars from new ones.
bool AreStarsLeft() {
    return LevelPlayerPrefs::GetMaxUnlockedLevel() != GlobalData::MAX_LEVEL;
}

void AddTo(ZibQuest& quest, const std::optional<ZibQuestTask>& task) {
    if (task && std::ranges::none_of(quest.tasks, [&](const auto& other) { return other.IsSame(*task); }))
        quest.tasks.push_back(*task);
}

GiftReward RewardFor(int tasks) {
    const bool isBooster = tasks > 3 && ZibRandom::getRandomBool();
    GiftReward reward =
        isBooster ? GiftManager::Instance()->GetRandomGift(false, false, false) : GiftReward(GiftType::GEMS);
    reward.quantity = isBooster ? NewQuest::GetPowerupQuantity(tasks) : NewQuest::GetGemsQuantity(tasks);
    reward.reason = ReasonLabel::QuestGift;
    return reward;
}

} // namespace

std::optional<ZibQuestTask> NewQuest::newBubbleTask() {
    return ZibQuestTask{.type = ZibQuestType::BUBBLE,
                        .identifier = std::to_string(App().random.Range(1, COLOR_COUNT + 1)),
                        .endCounter =
                            ZibRandom::pickRandom(ByLevel<std::vector<int>>({150, 200}, {150, 200}, {250}))};
}

std::optional<ZibQuestTask> NewQuest::newStarsTask() {
    if (!AreStarsLeft())
        return {};
    return ZibQuestTask{.type = ZibQuestType::STARS,
                        .identifier = ZibQuestTask::STARS,
                        .endCounter =
                            ZibRandom::pickRandom(ByLevel<std::vector<int>>({15, 25}, {25, 40}, {40}))};
}

std::optional<ZibQuestTask> NewQuest::newBoostTask() {
    const std::vector<BoostType> boosters = UnlockedBoosters();
    if (boosters.empty())
        return {};
    const BoostType boost = ZibRandom::pickRandom(boosters);
    return ZibQuestTask{.type = ZibQuestType::BOOST,
                        .identifier = TypeOf<BoostType>().Format(&boost),
                        .endCounter = ByLevel(1, 2, 3)};
}

ZibQuest NewQuest::Make(int winStreak) {
    ZibQuest quest;
    quest.start = ZibUnbiasedTime::Now();
    const TimeSpan second = TimeSpan::FromSeconds(1); // the last one of a day belongs to the next
    quest.end = (quest.start + second).Date() + TimeSpan::FromDays(1) - second;
    const size_t different = COLOR_COUNT + AreStarsLeft() + UnlockedBoosters().size();
    const size_t count = std::min(size_t(ByLevel(3, 4, 5) + winStreak - 1), different);
    while (quest.tasks.size() < count) {
        AddTo(quest, newBubbleTask());
        AddTo(quest, newStarsTask());
        AddTo(quest, newBoostTask());
    }
    quest.tasks.resize(count);
    quest.reward = RewardFor(int(count));
    return quest;
}

int NewQuest::GetPowerupQuantity(int cnt) {
    return cnt == 8 ? 3 : cnt == 6 || cnt == 7 ? 2 : 1;
}

int NewQuest::GetGemsQuantity(int cnt) {
    constexpr int GEMS[] = {1, 1, 15, 15, 15, 20, 25, 25, 30};
    return cnt >= 0 && cnt < int(std::size(GEMS)) ? GEMS[cnt] : 1;
}

int NewQuest::GetTaskGems(int cnt) {
    constexpr int GEMS[] = {1, 1, 5, 5, 5, 4, 4, 3, 3};
    return cnt >= 0 && cnt < int(std::size(GEMS)) ? GEMS[cnt] : 1;
}

} // namespace orbrush
