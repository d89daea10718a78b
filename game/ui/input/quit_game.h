#pragma once

#include "game/ui/input/escape.h"

namespace orbrush {

/// The back key of the home screen: asks whether to end the game.
class QuitGame : public Component, public IEscape {
public:
    static void Ask();

    void Escaped() override { Ask(); }
    void Close() { Ask(); }
    /// Opens the page of the makers' other games.
    void OpenDevPage();

    void OnEnabled() override { ZibEscape::Instance()->Add(this); }
    void OnDisabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
