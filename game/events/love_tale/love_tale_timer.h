#pragma once

#include "game/core/singleton.h"
#include "game/core/updater.h"

#include <string>

namespace orbrush {

/// Counts down a run of the love tale, on the map as well as in levels, and ends it when its time is over.
class LoveTaleTimer final : public ZibUpdater {
public:
    static Signal<const std::string&>& onTimerUpdate() { return App().Service<Notices>().update; }
    static Signal<>& onTimerEnd() { return App().Service<Notices>().end; }
    void ZibUpdate() override;

private:
    struct Notices {
        Signal<const std::string&> update; // what is left
        Signal<> end;
    };
};

} // namespace orbrush
