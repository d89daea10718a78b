#pragma once

#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

/// Tells the player, once the home screen is there, what was found damaged in the saved game, and at any time
/// what keeps progress from being saved.
class SavesNotice : public ZibSingletonUpdater<SavesNotice> {
public:
    void ZibUpdate() override;

private:
    std::vector<std::string> told;
};

} // namespace orbrush
