#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Starts the back-end platform, when it can be used here, and one after the other what leans on it. The game
/// doesn't wait for any of this. Goes when all is done.
class ZibFireInitializer : public ZibSingleton<ZibFireInitializer> {
public:
    static constexpr double DELAY = 0.5; // seconds between two steps

    void Init() override;

private:
    Routine LoadFirebaseCor();
};

} // namespace orbrush
