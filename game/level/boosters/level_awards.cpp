#include "game/level/boosters/level_awards.h"

#include "engine/object/guard.h"
#include "engine/object/routine.h"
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

BoostManager& Owned() {
    return *BoostManager::Instance();
}

/// The first one that the cannon takes flies there.
void AwardFreeGift() {
    std::vector<BoostType>& preLevelBoosts = Owned().preLevelBoosts;
    const auto gift = std::ranges::find_if(
        preLevelBoosts, [](BoostType boost) { return Extensions::GetBoostBubbleId(boost) > 0; });
    if (gift == preLevelBoosts.end())
        return;
    const BoostType boost = *gift;
    preLevelBoosts.erase(gift);
    Owned().isAwardingFreeReward = true;
    GameplayController::Instance()->cannon->ShowFreeRewardBubble(
        boost, [] { Owned().isAwardingFreeReward = false; });
}

/// Only the newest level has them.
void SelectEventPowers() {
    std::vector<BoostType> powers;
    if (GameplayController::Instance()->IsPlayingMaxUnlockedLevel())
        BoostManager::LevelPowers(powers);
    for (const BoostType power : powers)
        Owned().Select(power);
}

Routine AwardPreLevelBoosters(float spawnDelay) {
    const BoostType levelBooster = BoostManager::GetLevelBooster();
    SelectEventPowers();
    if (!Owned().preLevelBoosts.empty()) {
        const AwardTime award(false);
        std::ranges::sort(Owned().preLevelBoosts);
        co_await Seconds(spawnDelay);
        for (const BoostType boost : std::vector(Owned().preLevelBoosts)) {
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
    Owned().ClearSelectedBooster();
    BoostManager::BoostChanged(levelBooster);
}

/// Only the newest level has them.
void SelectGoldPinPowers() {
    const std::vector<BoostType> powers = GoldPinRushHandler::GetBoostForCurrentLevel();
    Owned().isGoldPinRushActive =
        !powers.empty() && GameplayController::Instance()->IsPlayingMaxUnlockedLevel();
    if (Owned().isGoldPinRushActive)
        for (const BoostType power : powers)
            if (UnlockManager::Instance()->IsGoldRushPowerUnlocked(power))
                Owned().Select(power);
}

Routine AwardGoldPinRushRewards(float spawnDelay) {
    const BoostType levelBooster = BoostManager::GetLevelBooster();
    SelectGoldPinPowers();
    SelectEventPowers();
    if (!Owned().preLevelBoosts.empty()) {
        const AwardTime award(true);
        co_await UntilInLevel([] { return !Owned().isAwardingFreeReward; });
        if (!GameplayController::HasInstance())
            co_return;
        if (Owned().isGoldPinRushActive) {
            GameSceneController::Instance()->ShowGoldPinRewardingEffectInternal(
                GoldPinRushHandler::GetCurrentLevel());
            co_await Seconds(2 * spawnDelay);
        }
        for (const BoostType boost : std::vector(Owned().preLevelBoosts)) {
            if (!GameplayController::HasInstance())
                co_return;
            InLevel().AwardBoost(boost, boost == levelBooster, true);
            co_await Seconds(BETWEEN_PINS);
        }
    }
    Owned().ClearSelectedBooster();
    BoostManager::BoostChanged(levelBooster);
}

/// Only these two do something at the start; the others wait in the level's bar.
Routine AwardBonusWorldBoosters(float spawnDelay) {
    if (!Owned().preLevelBoosts.empty()) {
        const AwardTime award(false);
        co_await Seconds(spawnDelay);
        for (const BoostType boost : std::vector(Owned().preLevelBoosts)) {
            if (!GameplayController::HasInstance())
                co_return;
            if (boost != BoostType::DoubleCollectiable && boost != BoostType::Sheild)
                continue;
            InLevel().AwardBoost(boost, false, false);
            co_await Seconds(boost == BoostType::Sheild ? 2 : 1);
        }
    }
    Owned().ClearSelectedBooster();
    BoostManager::BoostChanged(BoostType::None);
}

} // namespace

void AwardSelectedBoosters(float spawnDelay, bool isNormalLevel) {
    Owned().isAwardingFreeReward = false;
    if (isNormalLevel)
        AwardFreeGift();
    Owned().StartRoutine(!isNormalLevel                           ? AwardBonusWorldBoosters(spawnDelay)
                         : GlobalData::Level() > LAST_PLAIN_LEVEL ? AwardGoldPinRushRewards(spawnDelay)
                                                                  : AwardPreLevelBoosters(spawnDelay));
}

} // namespace orbrush
