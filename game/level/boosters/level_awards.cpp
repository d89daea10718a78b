// How the selected boosters come into a level.

#include "engine/object/guard.h"
#include "engine/object/routine.h"
#include "game/core/random.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/gold_pin_rush_handler.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr int LAST_PLAIN_LEVEL = 23; // later ones begin with what gold pins bring
constexpr float ARROW_TIME = 2.1f, BETWEEN_PINS = 0.2f, AFTER_PLUS_BALLS = 0.5f;
constexpr double PATIENCE = 15; // seconds of game time for an effect that never ends

/// Keeps touches from the field, and the level's lower panel away if asked to. Both come back when the award
/// ends, whichever way that happens.
class AwardTime {
public:
    explicit AwardTime(bool hidesPanel) : level(GameplayController::Instance()), hidesPanel(hidesPanel) {
        level->LockTouch(TouchLock::Boosters);
        if (hidesPanel)
            level->gameSceneController->ShowBottomPanel(false, true);
    }
    AwardTime(const AwardTime&) = delete;
    ~AwardTime() {
        Guarded("the end of an award", [this] {
            if (!level)
                return;
            if (hidesPanel)
                level->gameSceneController->ShowBottomPanel(true, true);
            level->UnlockTouch(TouchLock::Boosters);
        });
    }

private:
    Ref<GameplayController> level;
    bool hidesPanel;
};

/// Until it is true, the level is gone or it has taken too long.
Wait UntilInLevel(std::function<bool()> condition) {
    return Until([condition = std::move(condition), end = App().clock.gameTime + PATIENCE] {
        return !GameplayController::HasInstance() || App().clock.gameTime > end || condition();
    });
}

Wait UntilApplied(BoostType boost) {
    return UntilInLevel(
        [boost] { return GameplayController::Instance()->boosters->IsPreLvlBoostApplied(boost); });
}

LevelBoosters& InLevel() {
    return *GameplayController::Instance()->boosters;
}

} // namespace

void BoostManager::LevelStarted(float spawnDelay, bool isNormalLevel) {
    isAwardingFreeReward = false;
    if (!isNormalLevel) {
        StartRoutine(AwardBonusWorldBoosters(spawnDelay));
        return;
    }
    AwardFreeGift();
    StartRoutine(GlobalData::Level() > LAST_PLAIN_LEVEL ? AwardGoldPinRushRewards(spawnDelay)
                                                        : AwardPreLevelBoosters(spawnDelay));
}

BoostType BoostManager::GetRandomBoost(std::vector<BoostType> candidates) const {
    const auto isInCannon = [](BoostType boost) {
        const int id = Extensions::GetBoostBubbleId(boost);
        return id >= 0 && GameplayController::HasInstance() &&
               GameplayController::Instance()->HasLoadedBoostBall(id);
    };
    std::erase_if(candidates, [&](BoostType boost) {
        return !Extensions::IsUnlockAndActive(boost) || isInCannon(boost) ||
               (Extensions::IsPreLevelBoost(boost) && IsSelected(boost));
    });
    return candidates.empty() ? BoostType::None : ZibRandom::pickRandom(candidates);
}

/// The first one that the cannon takes flies there.
void BoostManager::AwardFreeGift() {
    const auto gift = std::ranges::find_if(
        preLevelBoosts, [](BoostType boost) { return Extensions::GetBoostBubbleId(boost) > 0; });
    if (gift == preLevelBoosts.end())
        return;
    const BoostType boost = *gift;
    preLevelBoosts.erase(gift);
    isAwardingFreeReward = true;
    GameplayController::Instance()->cannon->ShowFreeRewardBubble(
        boost, [] { Instance()->isAwardingFreeReward = false; });
}

/// Only the newest level has them.
void BoostManager::SelectEventPowers() {
    std::vector<BoostType> powers;
    if (GameplayController::Instance()->IsPlayingMaxUnlockedLevel())
        LevelPowers(powers);
    for (const BoostType power : powers)
        if (!IsSelected(power))
            preLevelBoosts.push_back(power);
}

Routine BoostManager::AwardPreLevelBoosters(float spawnDelay) {
    const BoostType levelBooster = GetLevelBooster();
    SelectEventPowers();
    if (!preLevelBoosts.empty()) {
        const AwardTime award(false);
        std::ranges::sort(preLevelBoosts);
        co_await Seconds(spawnDelay);
        for (const BoostType boost : std::vector(preLevelBoosts)) {
            if (!GameplayController::HasInstance())
                co_return;
            InLevel().AwardBoost(boost, boost == levelBooster, false);
            if (boost == BoostType::Arrow)
                co_await Seconds(ARROW_TIME);
            else if (boost == BoostType::PlusBalls || boost == BoostType::Splash ||
                     boost == BoostType::ThunderBubble)
                co_await UntilApplied(boost);
            if (boost == BoostType::PlusBalls)
                co_await Seconds(AFTER_PLUS_BALLS);
        }
    }
    ClearSelectedBooster();
    BoostChanged(levelBooster);
}

/// Only the newest level has them.
void BoostManager::SelectGoldPinPowers() {
    const std::vector<BoostType> powers = GoldPinRushHandler::GetBoostForCurrentLevel();
    isGoldPinRushActive = !powers.empty() && GameplayController::Instance()->IsPlayingMaxUnlockedLevel();
    if (isGoldPinRushActive)
        for (const BoostType power : powers)
            if (UnlockManager::Instance()->IsGoldRushPowerUnlocked(power) && !IsSelected(power))
                preLevelBoosts.push_back(power);
}

Routine BoostManager::AwardGoldPinRushRewards(float spawnDelay) {
    const BoostType levelBooster = GetLevelBooster();
    SelectGoldPinPowers();
    SelectEventPowers();
    if (!preLevelBoosts.empty()) {
        const AwardTime award(true);
        co_await UntilInLevel([this] { return !isAwardingFreeReward; });
        if (!GameplayController::HasInstance())
            co_return;
        if (isGoldPinRushActive) {
            GameSceneController::Instance()->ShowGoldPinRewardingEffectInternal(
                GoldPinRushHandler::GetCurrentLevel());
            co_await Seconds(2 * spawnDelay);
        }
        for (const BoostType boost : std::vector(preLevelBoosts)) {
            if (!GameplayController::HasInstance())
                co_return;
            InLevel().AwardBoost(boost, boost == levelBooster, true);
            co_await Seconds(BETWEEN_PINS);
        }
    }
    ClearSelectedBooster();
    BoostChanged(levelBooster);
}

/// Only these two do something at the start; the others wait in the level's bar.
Routine BoostManager::AwardBonusWorldBoosters(float spawnDelay) {
    if (!preLevelBoosts.empty()) {
        const AwardTime award(false);
        co_await Seconds(spawnDelay);
        for (const BoostType boost : std::vector(preLevelBoosts)) {
            if (!GameplayController::HasInstance())
                co_return;
            if (boost != BoostType::DoubleCollectiable && boost != BoostType::Sheild)
                continue;
            InLevel().AwardBoost(boost, false, false);
            co_await Seconds(boost == BoostType::Sheild ? 2 : 1);
        }
    }
    ClearSelectedBooster();
    BoostChanged(BoostType::None);
}

} // namespace orbrush
