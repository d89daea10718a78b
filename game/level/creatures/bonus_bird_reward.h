#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

namespace orbrush {

class TweenMe;
struct GiftReward;

/// Pays for the bonus bird: a few coins spring up where it was hit, and the player's purse shows itself for a
/// moment.
class BonusBirdReward final : public Component {
public:
    // --- Set in the scene
    ObjectTemplate coinGift;
    Ref<TweenMe> coinUI;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void BirdIsDead(Vec2 birdPosition);
    void ShowCoins(Vec2 birdPosition, const GiftReward& coins);
    void HandleCoinUI();
};

} // namespace orbrush
