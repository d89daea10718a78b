#include "platform/desktop/open_address.h"

#include "engine/base/text.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <unistd.h>

namespace orbrush {
namespace {

/// SDL starts this program, and can't tell whether there is one.
constexpr const char* OPENER = "xdg-open";

bool HasOpener() {
    const char* path = std::getenv("PATH");
    return path && std::ranges::any_of(Split(path, ':'), [](std::string_view folder) {
               return access((std::string(folder) + "/" + OPENER).c_str(), X_OK) == 0;
           });
}

} // namespace

bool OpenAddress(const std::string& address) {
    return !SDL_WasInit(SDL_INIT_VIDEO) || (HasOpener() && SDL_OpenURL(address.c_str()) == 0);
}

} // namespace orbrush
