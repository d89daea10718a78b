#include "game/spare/economy/spare_boosts.h"

#include "engine/object/routine.h"
#include "game/core/random.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/reason_label.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/gameplay_controller.h"
#include "game/ui/loaders/character_themes.h"

#include <algorithm>
#include <initializer_list>

namespace orbrush {
namespace {

constexpr float AFTER_PLUS_BALLS = 0.5f;

bool OwnsAny(std::initializer_list<BoostType> boosts) {
    return std::ranges::any_of(
        boosts, [](BoostType boost) { return BoostManager::Instance()->GetBoostCount(boost) > 0; });
}

void AwardAndUse(BoostType boost) {
    BoostManager::Instance()->AddBoost(boost, 1, false, ReasonLabel::IceRush, true, 0);
    if (BoostDialogUI::HasInstance())
        BoostDialogUI::Instance()->BoostButtonPressed(boost, false);
}

/// The field can't be touched meanwhile. It ends with the level.
Routine AwardPreLevelBallReward(Ref<GameplayController> level) {
    const BoostType boost = BoostType::PlusBalls;
    level->LockTouch(TouchLock::Boosters);
    level->boosters->AwardBoost(boost, BoostManager::GetLevelBooster() == boost, false);
    co_await Until([=] { return level->boosters->IsPreLvlBoostApplied(boost); });
    co_await Seconds(AFTER_PLUS_BALLS);
    level->UnlockTouch(TouchLock::Boosters);
}

} // namespace

bool SpareBoosts::HasInGameBoosts() {
    return OwnsAny({BoostType::Bomb, BoostType::Magic, BoostType::Fireball, BoostType::Snake});
}

bool SpareBoosts::HavePreLevelBoosts() {
    return OwnsAny({BoostType::Arrow, BoostType::PlusBalls, BoostType::Splash, BoostType::ThunderBubble});
}

bool SpareBoosts::HaveBonusWorldBoosts() {
    return OwnsAny({BoostType::Freeze, BoostType::Parachute, BoostType::SuperBomb, BoostType::Sheild,
                    BoostType::DoubleCollectiable});
}

bool SpareBoosts::IsAnyPreLevelBoostActivated() {
    return !BoostManager::Instance()->preLevelBoosts.empty();
}

void SpareBoosts::RewardPreLevelPlusBalls() {
    if (const Ref<GameplayController> level = GameplayController::Instance())
        level->StartRoutine(AwardPreLevelBallReward(level));
}

void SpareBoosts::AwardMagicBubble() {
    AwardAndUse(BoostType::Magic);
}
void SpareBoosts::AwardBomb() {
    AwardAndUse(BoostType::Bomb);
}

void SpareBoosts::AwardFreeBoost(BoostType boost, int count, ReasonLabel reason, bool saveBoost) {
    BoostManager& manager = *BoostManager::Instance();
    if (!saveBoost)
        return manager.AddFreeAwardedBoost(boost);
    manager.AddBoost(boost, count, true, reason, true, 0);
    if (!Extensions::IsPreLevelBoost(boost) || !manager.IsPreLevelBoostActivated(boost))
        BoostDialogUI::Instance()->BoostButtonPressed(boost, false);
}

GiftReward SpareBoosts::GetBonusWorldReward(int quantity, ReasonLabel reasonLabel) {
    return GiftReward(ZibRandom::pickRandom(GiftType::FREEZE, GiftType::SUPER_BOMB, GiftType::PARACHUTE,
                                            GiftType::SHEILD, GiftType::DOUBLE_KEY),
                      quantity, reasonLabel);
}

bool SpareBoosts::IsFlyBird(RescueBirdTheme theme) {
    return theme >= RescueBirdTheme::FlyAway_Bird_Pink && theme <= RescueBirdTheme::FlyAway_Bird_Blue;
}
bool SpareBoosts::IsFlyBird(Animals theme) {
    return theme >= Animals::Bg_Creature_1 && theme <= Animals::Bg_Creature_4;
}

} // namespace orbrush
