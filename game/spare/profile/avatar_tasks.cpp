#include "game/spare/profile/avatar_tasks.h"

#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/players/profile_handler.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/profile_btn.h"
#include "game/progress/level_player_prefs.h"
#include "game/season_pass/pass_manager.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_MILESTONES = "CustomizationItemUnlockManager.Keys";
constexpr const char* PP_EARNED = "CustomizationItemUnlockManager.UnlockedAvatars2";

bool HasAvatar(int id) {
    return ProfileHandler::Instance()->IsAvtarUnlocked(id);
}

/// Which faces come with which products, by weekday from Sunday on.
bool IsAvatarValidForThisIap(const std::string& avatar, int day, const std::string& product) {
    static const std::vector<std::string> PACKS = {"MiniBundle", "MegaBundle",  "ProBundle",
                                                   "ElitePack",  "SupremePack", "TitanPack"};
    static const std::vector<std::string> GEMS = {"GemSmall", "GemMedium", "GemLarge", "GemExtraLarge",
                                                  "GemExtraExtraLarge"};
    static const std::map<std::string, std::vector<int>> DAYS = {
        {"Iap_0", {1, 2}},    {"Iap_1", {0, 1, 2, 3, 4, 5, 6}},
        {"Iap_2", {3, 4, 5}}, {"Iap_3", {1, 2}},
        {"Iap_4", {6, 0}},    {"Iap_5", {6, 0}}};
    const auto holds = [](const auto& list, const auto& value) {
        return std::ranges::find(list, value) != list.end();
    };
    const auto days = DAYS.find(avatar);
    return days != DAYS.end() && holds(days->second, day) &&
           (holds(PACKS, product) || (avatar == "Iap_1" && holds(GEMS, product)));
}

} // namespace

void AvatarTasks::Init() {
    milestones = ZibJsonConvert::DeserializeObscuredPrefs<std::map<Task, int>>(PP_MILESTONES);
    earned = ZibJsonConvert::DeserializeObscuredPrefs<std::vector<int>>(PP_EARNED);
    BillingManager::ProductAwarded.Add(this, &AvatarTasks::PurchaseSuccess);
    AdvManager::OnRewardedVideoAdSeen.Add(this, &AvatarTasks::RewardedVideoAdWatched);
    PassManager::OnTierChange.Add(this, &AvatarTasks::PassTierChange);
}

// --- What happens in the game

void AvatarTasks::OnBoosterUsed(BoostType boost) {
    switch (boost) {
    case BoostType::ThunderBubble:
        return Count(Task::UseThunder, 300);
    case BoostType::Bomb:
        return Count(Task::UseBomb, 300);
    case BoostType::Magic:
        return Count(Task::UseRainbow, 500);
    case BoostType::Fireball:
        return Count(Task::UseFireball, 500);
    default:
        return;
    }
}

/// Each tenth spin has a chance, and each time a better one.
void AvatarTasks::UseSpinWheel() {
    Count(Task::SpinWheelPurchase, 300);
    if (!CanUnlockAvatar(Task::UseSpinWheel))
        return;
    const int spins = UpdateMilestoneCount(Task::UseSpinWheel);
    if (enableForTesters || spins % 10 == 0)
        UnlockWithChance(Task::UseSpinWheel, float(spins / 10 * 5));
}

void AvatarTasks::CoinsAddedToInventory(int coinCount) {
    if (coinCount >= 1000)
        Unlock(Task::InventoryCoins1000);
}

void AvatarTasks::CoinBagOpenedInMap() {
    UnlockWithLuck(Task::OpenCoinBag);
    Count(Task::Open10CoinBag, 10);
}

void AvatarTasks::PassTierChange(int tierNum) {
    if (tierNum > 5)
        Unlock(Task::Complete5TiersInPass);
}

void AvatarTasks::CheckForWinStreak() {
    if (enableForTesters || GetCountForTask(Task::Win50Levels) >= 50)
        Unlock(Task::Win50Levels);
}

void AvatarTasks::PurchaseSuccess(const std::string& product) {
    static const std::map<std::string, Task> TASKS = {{"PiggyBank", Task::PiggyPurchase},
                                                      {"GoldenPass", Task::PassPurchase},
                                                      {"RoyaleDice", Task::DicePackPurchase}};
    if (const auto task = TASKS.find(product); task != TASKS.end())
        Unlock(task->second);
}

void AvatarTasks::DoForTesters() {
    for (const auto& [task, count] : std::map<Task, int>{{Task::UseBomb, 295},
                                                         {Task::UseFireball, 495},
                                                         {Task::UseThunder, 295},
                                                         {Task::UseRainbow, 495},
                                                         {Task::SpinWheelPurchase, 295},
                                                         {Task::CollectGoldPin, 495},
                                                         {Task::DicePackPurchase, 295}})
        if (CanUnlockAvatar(task))
            milestones[task] = count;
    ZibJsonConvert::SerializeObscuredPrefs(PP_MILESTONES, milestones);
    enableForTesters = true;
}

// --- What came of it

std::optional<int> AvatarTasks::CanUnlockAvatar(Task task) const {
    const EarnedAvatar* avatar = AvatarsData::Instance().GetAvatarOfTask(task);
    return avatar && !HasAvatar(avatar->uniqueid) ? std::optional(avatar->uniqueid) : std::nullopt;
}

int AvatarTasks::GetCountForTask(Task task) const {
    if (task == Task::Win50Levels)
        return LevelPlayerPrefs::GetCurrentWinStreak();
    const auto known = milestones.find(task);
    return known == milestones.end() ? 0 : known->second;
}

int AvatarTasks::UpdateMilestoneCount(Task task) {
    const int count = ++milestones[task];
    ZibJsonConvert::SerializeObscuredPrefs(PP_MILESTONES, milestones);
    return count;
}

void AvatarTasks::Count(Task task, int enough) {
    if (CanUnlockAvatar(task) && UpdateMilestoneCount(task) >= enough)
        Unlock(task);
}

void AvatarTasks::Unlock(Task task) {
    const std::optional<int> avatar = CanUnlockAvatar(task);
    if (!avatar || std::ranges::find(earned, *avatar) != earned.end())
        return;
    earned.push_back(*avatar);
    ZibJsonConvert::SerializeObscuredPrefs(PP_EARNED, earned);
}

void AvatarTasks::UnlockWithLuck(Task task) {
    UnlockWithChance(task, ZibRandom::pickRandom(3.0f, 4.0f, 5.0f));
}

void AvatarTasks::UnlockWithChance(Task task, float percent) {
    if (CanUnlockAvatar(task) && (enableForTesters || ZibRandom::getRandomWeightageBool(percent)))
        Unlock(task);
}

void AvatarTasks::ClearUnlockedAvatarIds() {
    earned.clear();
    ZibJsonConvert::SerializeObscuredPrefs(PP_EARNED, earned);
}

int AvatarTasks::GetAvatarIdForIAPPurchaseReward(const std::string& product) const {
    if (!ProfileBtn::CanShowNewProfile() || !CustomizationItemUnlockManager::IsTutorialShown())
        return -1;
    const int today = ZibUnbiasedTime::UtcNow().DayOfWeek();
    for (const EarnedAvatar& avatar : AvatarsData::Instance().AnimatedAvatars)
        if (!HasAvatar(avatar.uniqueid) && IsAvatarValidForThisIap(avatar.id, today, product))
            return avatar.uniqueid;
    return -1;
}

} // namespace orbrush
