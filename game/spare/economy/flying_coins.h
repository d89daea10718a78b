#pragma once

#include "engine/motion/tween.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

namespace orbrush {

class ZibText;

/// Shows the coins of CoinManager, and counts when they change.
class UpdateCoinsUI : public Component {
public:
    static constexpr float SCORE_ANIM_TIME = 1; // seconds

    Ref<ZibText> uiText; // its own unless told otherwise

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowCoins();
    int currentCoins = 0;
    TweenHandle counting;
};

/// Lets an amount of coins fly to where they are counted; what a sale adds follows behind.
class GlobalCoinsUI : public ZibSingletonScene<GlobalCoinsUI> {
public:
    /// How a label flies, in seconds.
    struct Flight {
        float animationStartDelay = 0, animationTime = 2, spawnDelay = 0, saleAddSpawnDelay = 1.25f;
        bool ignoreTimeScale = false;
    };

    ObjectTemplate coinsUITemplate;                 // its first text tells the amount
    Ref<Object> finalPosition, finalBackupPosition; // where they arrive; the second one while it is there
    Ref<Object> defaultPosition;
    float alphaCoinsTime = 0.5f; // of a fade

    void AddCoinsDefault(int value, int saleCoins, float animationStartDelay = 0,
                         bool ignoreTimeScale = false);
    void AddCoins(Vec3 spawnPosition, int value, int saleCoins, const Flight& flight);

    static void Describe(Members& members);

private:
    void Spawn(Vec3 position, int value, const Flight& flight);
    Object& Destination() const;
};

} // namespace orbrush
