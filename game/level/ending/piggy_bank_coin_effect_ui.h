#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// The coins that fly into the piggy bank. One in each scene that has any.
class PiggyBankCoinEffectUI : public ZibSingletonScene<PiggyBankCoinEffectUI> {
public:
    bool isEeffctInProgress = false; // while they fly
};

} // namespace orbrush
