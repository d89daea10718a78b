#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class Application;
class ZibText;

/// Why the game can't go on, in its own window and letters: it needs nothing of the desktop.
class LastWords final : public Component {
public:
    Ref<ZibText> words;

    /// Instead of the game. Comes back when the player has read it.
    static void Show(Application& application, const std::string& text);
    void Close();

    void OnStep() override; // the keyboard will do, too
    static void Describe(Members& members);
};

} // namespace orbrush
