#include "tools/benchmark/display.h"

#include <cstdlib>
#include <stdexcept>

namespace orbrush {

Display::Display(bool isNeeded) {
    if (!isNeeded || std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"))
        return;
    // It takes the first number that is free, and tells it when it is ready.
    server = std::make_unique<Process>(
        std::vector<std::string>{"Xvfb", "-displayfd", "1", "-screen", "0", "1920x2000x24"}, true);
    const std::string number = server->Line();
    if (number.empty())
        throw std::runtime_error("there is no display, and Xvfb doesn't start");
    setenv("DISPLAY", (":" + number).c_str(), 1);
}

} // namespace orbrush
