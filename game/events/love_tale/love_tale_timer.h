#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/core/updater.h"

#include <string>

namespace orbrush {

/// Counts down a run of the love tale, on the map as well as in levels, and ends it when its time is over.
class LoveTaleTimer final : public ZibUpdater {
public:
    static constexpr Notice<const std::string&> onTimerUpdate;
    static constexpr Notice<> onTimerEnd;
    void ZibUpdate() override;

private:
};

} // namespace orbrush
