#pragma once

#include "tools/benchmark/process.h"

#include <memory>

namespace orbrush {

/// A monitor to open windows on: the real one, or one that is only thought of where there is none.
class Display {
public:
    explicit Display(bool isNeeded);

private:
    std::unique_ptr<Process> server;
};

} // namespace orbrush
