#pragma once

#include <string>

namespace orbrush {

class AnimalItem;
class BoostButton;
class NewBallHelper;

/// More of LevelCannon, EventItems, BoostButton, AnimalItem and NewBallHelper, in the level that is open.
struct SpareLevel {
    // --- A single shot more or less, which rises from the cannon
    static void IncreaseShootTrigger();
    static void ReduceShootTrigger();

    /// Makes the next bubble a booster.
    static void ConvertWaitingToBoostBubble(int bubbleId);
    static void AddFoodEventSweets(int number);
    static std::string GetName(const AnimalItem& item);
    /// Used up for now.
    static void MarkBoostActive(BoostButton& button);
    /// The next step of a tutorial that the level leads on.
    static void ShowLevelHelp_Stage(const NewBallHelper& helper, int stage);
};

} // namespace orbrush
