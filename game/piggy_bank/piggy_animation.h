#pragma once

#include "engine/object/object.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

class Particles;
class Skeleton;

/// A piggy bank is broken over the map, and its coins fly to the player (the template
/// "piggy_bank/PiggyBreaks").
class PiggyAnimation final : public Component {
public:
    /// Of coins that are pending already: should the map be left meanwhile, they come with the next visit.
    /// Elsewhere they fly at once.
    static void HandOut(std::vector<GiftReward> coins);

    Ref<Skeleton> piggy;
    Ref<Particles> pfx;
    Ref<Object> coinPosition; // from where they fly

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    Routine Play();
    void LetFly();

    std::vector<GiftReward> coins;
};

} // namespace orbrush
