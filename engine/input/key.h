#pragma once

#include <string>

namespace orbrush {

/// The keys that the game knows. Escape is also a phone's back key.
enum class Key { None, Escape, Enter, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, A, C, V, X };
constexpr int KEY_COUNT = int(Key::X) + 1;

/// What a text field has to work through: a key, again and again while it is held, or letters that were
/// typed.
struct KeyStroke {
    Key key = Key::None;
    bool shift = false, control = false;
    std::string text; // UTF-8, when letters were typed
};

} // namespace orbrush
