#pragma once

#include "engine/object/object.h"
#include "game/board/bubble.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/boost_type.h"

#include <functional>

namespace orbrush {

/// Turns bubbles that lie on the board already into boosters, or puts an event's item into one. Each finds a
/// place of its own in the lower rows; on a board without any it is used up all the same.
class BoosterPlacer final : public Component {
public:
    // --- Set in the scene
    ObjectTemplate placementEffect; // at a bubble that changes
    ObjectTemplate lightningStrike; // into one that becomes a thunder

    void ActiveThunderBubbleEffect(bool isGoldPinReward);
    void ActiveBoardBombLoadingEffect(bool isBigBomb, float delay);
    void ActiveMagicBubbleLoadingEffect();
    void AddEventItemToBoard(int eventBubbleId);
    /// For testers: any bomb or thunder, somewhere in these rows.
    void SetRandomBoost(int from, int to);
    void ShowArrival(Vec2 at);

    static void Describe(Members& members);

private:
    void PlaceBooster(BoostType boost, int bubbleId);
    void AddEffect(BubbleRef bubble);
    void LightingStrike(BubbleRef bubble, std::function<void()> callback);
};

} // namespace orbrush
