#pragma once

#include "engine/app/application.h"

#include <functional>

namespace orbrush {

/// Whether this device is a tester's. The game's configuration tells, which gives its answer here because all
/// that asks stands below it.
class TesterRight {
public:
    static bool IsGiven() {
        const std::function<bool()>& source = Source();
        return source && source();
    }
    static std::function<bool()>& Source() { return App().Service<State>().source; }

private:
    struct State {
        std::function<bool()> source;
    };
};

} // namespace orbrush
