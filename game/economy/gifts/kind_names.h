#pragma once

#include <string>

namespace orbrush {

enum class Animals;
enum class BoostType;
enum class CharacterTheme;
enum class EnemyTheme;
enum class RescueBirdTheme;

/// What kinds are called and which class they belong to.
class Extensions {
public:
    // In the player's language.
    static std::string GetName(BoostType boost);
    static std::string GetDescription(BoostType boost);
    static std::string GetName(EnemyTheme theme);
    static std::string GetName(CharacterTheme theme);
    static std::string GetName(Animals theme);
    static std::string GetName(RescueBirdTheme theme);

    static bool IsPreLevelBoost(BoostType boost);   // can be chosen for a level
    static bool IsGameplayBoost(BoostType boost);   // becomes a bubble in the cannon
    static bool IsBonusWorldBoost(BoostType boost); // for levels of the bonus world

    /// The bubble that an in-level booster becomes; -1 for all others.
    static int GetBoostBubbleId(BoostType boost);
    /// The other way round; None for a bubble that is no booster.
    static BoostType GetBoostOfBubble(int bubbleId);

    // One of a kind, neither none nor a random one.
    static bool IsSpecific(BoostType boost) { return IsPreLevelBoost(boost) || IsGameplayBoost(boost); }
    static bool IsSpecific(CharacterTheme theme);
    static bool IsSpecific(EnemyTheme theme);

    static bool IsDragonBird(RescueBirdTheme theme); // it attacks

    /// Whether it opens at the very level that is played, or chosen on the map. With unlockOneTimeOnly: only
    /// while that is the highest one.
    static bool IsUnlocked(BoostType boost, bool unlockOneTimeOnly);
    /// Whether the player has reached its level.
    static bool IsUnlockAndActive(BoostType boost);
};

} // namespace orbrush
