#pragma once

namespace orbrush {

enum class BoostType;

/// One that costs no coins: paid with money, or a VIP's of today.
enum class FreeContinue { Paid, OfVIP };

/// What the player has paid for in the level that is played, and has had nothing of yet. It comes back when
/// the level ends first: with the scene, or with the whole game.
class UnusedPurchases {
public:
    /// It waits in the cannon until it is shot.
    static void AddToCannon(BoostType boost);
    static void TakeFromCannon(BoostType boost);
    // These are used with the next shot.
    static void AddChosenBooster(BoostType boost);
    /// Whether it was among them: a free one is not.
    static bool TakeChosenBooster(BoostType boost);
    static void AddPriceOfShots(int gems);
    static void AddContinue(FreeContinue kind);
    static void ShotFired();

    static void GiveBack();
};

} // namespace orbrush
