#pragma once

#include <string>

namespace orbrush {

class Component;

/// For use in a catch block: logs what was thrown, with its stack.
void LogCaught(const std::string& where);
void LogCaught(const Component& component, const char* hook);

/// One broken feature never ends the game: whatever is called back goes through here.
template <class F> bool Guarded(const std::string& where, F call) {
    try {
        call();
        return true;
    } catch (...) {
        LogCaught(where);
        return false;
    }
}

} // namespace orbrush
