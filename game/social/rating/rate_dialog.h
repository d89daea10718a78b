#pragma once

#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"

namespace orbrush {

class RateDialogUI;

/// Asks the player to rate the game, each time with another pop-up.
class RateDialog : public ZibSingletonSafe<RateDialog> {
public:
    Ref<RateDialogUI> content;

    static void JoinMap();
    /// Null when it can't be shown.
    Ref<RateDialogUI> Prompt();
    /// Lets a gift that is pending fly in once the player has read the thanks.
    Routine GiveLater(GiftReward gift);
};

} // namespace orbrush
