#pragma once

#include "game/economy/gifts/gift_reward.h"
#include "game/events/collectible/collectible_task.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class Image;

/// A glass jar with what was collected: its kind on the label, and as full as the task is done.
class CollectibleJar final : public Component {
public:
    Ref<Image> heap, sign;
    Ref<Object> cork;

    /// One of those that lie in it.
    static Picture PieceOf(CollectibleEvent::CollectibleIds kind);
    /// It fills up from what the player has seen last.
    void Fill(CollectibleEvent::CollectibleIds kind, float from, float to);
    static void Describe(Members& members);
};

/// The full jar comes down from the slot, is corked, and becomes its reward.
class FilledJar final : public Component {
public:
    Ref<CollectibleJar> jar;

    /// Of a gift that is pending.
    static ShowAdPopup::Wait Show(CollectibleEvent::CollectibleIds kind, const GiftReward& gift);
    static void Describe(Members& members);

private:
    Routine TurnInto(GiftReward gift);
};

} // namespace orbrush
