#pragma once

#include "game/core/singleton.h"
#include "game/text/localization.h"

#include <vector>

namespace orbrush {

/// Tells the player, once the home screen is there, what had to be mended in the saved game, and at any time
/// what keeps progress from being saved.
class SavesNotice : public ZibSingletonUpdater<SavesNotice> {
public:
    void ZibUpdate() override;

private:
    static std::vector<rowIds> Problems();

    std::vector<rowIds> told;
};

} // namespace orbrush
