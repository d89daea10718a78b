#pragma once

#include "game/core/singleton.h"

namespace orbrush {

struct WonLevel;

/// Asks the player to rate the game: after a few levels that are won, and never in the middle of one.
class RatingPrompt : public ZibSingleton<RatingPrompt> {
public:
    void Init() override;

private:
    void PromptForNativeRate(const WonLevel& won);
};

} // namespace orbrush
