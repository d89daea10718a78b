#include "tools/benchmark/display.h"

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>
#include <thread>

namespace orbrush {

Display::Display(bool isNeeded) {
    if (!isNeeded || std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY"))
        return;
    int number = 90;
    const auto socket = [&] { return "/tmp/.X11-unix/X" + std::to_string(number); };
    while (std::filesystem::exists(socket()))
        ++number;
    const std::string name = ":" + std::to_string(number);
    server = std::make_unique<Process>(std::vector<std::string>{"Xvfb", name, "-screen", "0", "1920x1080x24"});
    for (int tries = 0; !std::filesystem::exists(socket()); ++tries) {
        if (tries == 100)
            throw std::runtime_error("there is no display, and Xvfb doesn't start");
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    setenv("DISPLAY", name.c_str(), 1);
}

} // namespace orbrush
