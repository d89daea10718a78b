#pragma once

#include "game/core/singleton.h"
#include "game/core/unlock_levels.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

enum class Animals;
enum class BoostType;
enum class BubbleType;
enum class CharacterTheme;
enum class EnemyTheme;
enum class RescueBirdTheme;

/// What the player has reached, and what opens at which level.
class UnlockManager : public ZibSingleton<UnlockManager>, public UnlockLevels {
public:
    static constexpr const char* PP_KEY_IS_LEVELUP_COMPLETE = "UnlockManager.IsLevelUpTutorialComplete";
    static constexpr const char* PP_KEY_PREMIUM_CHARACTER_NOVA = "UnlockManager.PremiumCharacter_nova";

    /// 1 to LAST_LEVEL.
    static int MaxLevelUnlocked();
    /// For the player: "Unlocks at Level 20".
    static std::string TellUnlockLevel(int level);

    // --- Features that depend on more than one of the levels above
    static bool IsTourneyUnlocked() { return MaxLevelUnlocked() >= TOURNEY_UNLOCK_LEVEL; }
    static bool IsSubscriptionUnlocked() { return MaxLevelUnlocked() >= SUBSCRIPTION_UNLOCK_LEVEL; }

    // --- Levels from which there are advertisements: what the makers have set from afar
    static int REWARDED_VIDEO_BUTTON_LEVEL();
    static int CONTINUE_REWARDED_VIDEO() { return REWARDED_VIDEO_BUTTON_LEVEL(); }
    static int PRE_BOOSTER_REWARDED_VIDEO() { return REWARDED_VIDEO_BUTTON_LEVEL(); }
    static int BANNER_AD() { return REWARDED_VIDEO_BUTTON_LEVEL(); }
    static int WELCOME_PACK_LEVEL();
    static int MIN_LEVEL_FOR_AD(); // paying players are left alone for longer

    // --- Kinds of things by their levels. 0 is open from the start, and what isn't listed never opens.
    template <class Kind> using UnlockMap = std::map<Kind, int>;
    UnlockMap<CharacterTheme> characterThemeUnlockMap;
    UnlockMap<EnemyTheme> dragonThemeUnlockMap;
    UnlockMap<RescueBirdTheme> babyBirdThemeUnlockMap;
    UnlockMap<Animals> animalUnlockMap;
    UnlockMap<BoostType> boostUnlockMap;
    UnlockMap<BoostType> goldPinRushPowersUnlock;
    struct NewBall {
        int level;
        BubbleType type;
    };
    std::vector<NewBall> newBalls; // special bubbles, where they are first met

    bool IsUnlocked(CharacterTheme kind) const { return IsOpen(characterThemeUnlockMap, kind); }
    bool IsUnlocked(EnemyTheme kind) const { return IsOpen(dragonThemeUnlockMap, kind); }
    bool IsUnlocked(RescueBirdTheme kind) const { return IsOpen(babyBirdThemeUnlockMap, kind); }
    bool IsUnlocked(Animals kind) const { return IsOpen(animalUnlockMap, kind); }
    bool IsUnlocked(BoostType kind) const { return IsOpen(boostUnlockMap, kind); }
    bool IsGoldRushPowerUnlocked(BoostType kind) const { return IsOpen(goldPinRushPowersUnlock, kind); }

    // What opens exactly at a level, or None. With unlockOneTimeOnly: only while that is the highest one.
    CharacterTheme ToUnlockCharacterTheme(int level, bool unlockOneTimeOnly) const;
    EnemyTheme ToUnlockDragonTheme(int level, bool unlockOneTimeOnly) const;
    RescueBirdTheme ToUnlockBabyBirdTheme(int level, bool unlockOneTimeOnly) const;
    Animals ToUnlockAnimal(int level, bool unlockOneTimeOnly) const;
    BoostType ToUnlockBoost(int level, bool unlockOneTimeOnly) const;

    /// Whether the current level introduces a booster or a bubble.
    bool IsBallTutorialLevel() const;

    // --- The character that is bought, not reached
    static bool IsSpecialCharacter(CharacterTheme kind);
    static bool IsSpecialUnlocked(CharacterTheme kind);
    static bool IsPremiumCharacterNovaUnlocked();
    CharacterTheme GetRandomUnlockedCharacter() const;

    /// Whether the player has seen how Level Up works.
    static bool GetLevelUpStatus();
    static void SetLevelUpStatus(bool isComplete);

    // --- The map's regions. Gate k stands on the first level of region k + 1.
    static constexpr int GateLevel(int index) { return (index + 1) * GATE_SIZE + 1; }
    static int GetMyRegion(int level);
    static int GetFirstLockedGateRegion() { return GetMyRegion(MaxLevelUnlocked()); }
    /// Whose gate the newest level has just opened, or -1.
    static int GetUnlockingGateRegion();
    static bool IsGateUnlocked(int myIndex);
    static bool AmUnlocking(int myIndex);

    /// Has played for long and never bought anything.
    static bool IsNPSpecialUser();

    /// When the player was last asked to watch advertisements, by the device's clock.
    DateTime LastAdRequestTime;

    void Init() override;
    void RefreshPause() override;

private:
    template <class Kind> static bool IsOpen(const UnlockMap<Kind>& map, Kind kind) {
        const auto found = map.find(kind);
        return found != map.end() && found->second <= MaxLevelUnlocked();
    }
    template <class Kind>
    static Kind OpeningAt(const UnlockMap<Kind>& map, int level, bool unlockOneTimeOnly) {
        if (level > 0 && level < NEVER && (!unlockOneTimeOnly || level == MaxLevelUnlocked()))
            for (auto& [kind, opensAt] : map)
                if (opensAt == level)
                    return kind;
        return Kind(0);
    }
};

} // namespace orbrush
