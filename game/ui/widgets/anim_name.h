/*
 * Holds the names under which animations are looked up, grouped by kind of character. Most groups
 * are plain constants; the enemies share one struct whose defaults are changed where a kind
 * differs.
 */
#pragma once

#include <string>

/// What the characters' animations are called.
namespace orbrush::AnimName {

namespace PlayerAnimation {
// Idle and Win are arrays of two variants, so a user has to pick one by index. Spelling differs
// between groups: Happy_Rescued is "Happy-BirdRescued" here but "Happy rescued" for the birds, so
// a constant cannot stand in for its namesake.
inline const std::string Entry = "Entry", Walk = "Walk", Idle[] = {"Idle", "Idle_02"},
                         Idle_Tensed = "Idle_Tensed", Aim = "Aim", Happy_Combo = "Happy-Bubble-ComboHit",
                         Happy_Bubble_Hit = "Happy-BubbleHit", Happy_Enemy_Hit = "Happy-EnemyHit",
                         Happy_Rescued = "Happy-BirdRescued", Win[] = {"Win", "Win_02"},
                         PickingUp_Power = "Powerup-Throwing", PickingUp_Power_Tensed = "PickingPowerup",
                         Sad_BubbleMiss = "Sad-BubbleMiss", Continue = "Continue",
                         Gameover = "GameOver_Crying", Eat = "Eating";
}

namespace BabyAnimation {
// Continue and GameOver name the same animation.
inline const std::string Continue = "baby_cry", GameOver = "baby_cry", Fall = "baby_fall",
                         Happy = "baby_happy", Idle = "baby_idle", Land = "baby_landing";
}

namespace BirdAnimation {
inline const std::string Flying = "FlyingDown", Walk = "Walk", Idle[] = {"Idle", "Idle_02"},
                         Happy_Rescued = "Happy rescued", Win = "Win", Continue = "Continue",
                         Gameover = "GameOver", Transition = "Transition", Eat = "Eat", FeedMe = "Hungry";
}

namespace AttackingBirdAnimation {
inline const std::string Flying = "FlyingDown", Attack = "Attack";
}

namespace MinionOtterAnimation {
inline const std::string Idle = "Idle", Caught = "Open", Flying = "Fly", StealDrop = "Opened";
}

/// One kind of enemy's; an empty one is an animation that it hasn't got.
struct EnemyAnimation {
    std::string Entry = "Entry", Idle = "Idle", Hit = "Hit", Happy = "Happy", Die = "Lose",
                Die_Ctd = "Lose_Loop", Aim = "Aim", Continue = "Continue", Bubble_Hit = "Bubble_Hit",
                Bubble_Miss = "Bubble_Miss";
};
inline const EnemyAnimation BossAnimation{};
// Differs from the default by a hyphen in place of the underscore.
inline const EnemyAnimation MiniBossAnimation{.Die_Ctd = "Lose-Loop"};
// Designated initializers must follow the order of the fields, so Entry comes before Die_Ctd.
inline const EnemyAnimation MinionAnimation{.Entry = "Enter", .Die_Ctd = ""};

} // namespace orbrush::AnimName
