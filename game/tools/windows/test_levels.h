#pragma once

#include "game/tools/windows/tester_window.h"

namespace orbrush {

/// The testers' window of a few dozen buttons: through levels, currencies, events and advertisements without
/// leaving the screen. What the console can do as well is the same command.
class TestLevels final : public TesterWindow {
private:
    void Show() override;
    void ShowInGame();
    void ShowLevel();
    void ShowGame();
    void ShowEvents();
    void ShowShop();
    void ShowTime();
    void ShowPlugins();

    /// A button that also closes the window, as what it does is to be seen.
    bool Leave(const std::string& caption);
    /// One of the console's commands. It does nothing while nobody has it. Tells whether it was pressed.
    bool Command(const std::string& caption, const std::string& group, const std::string& name,
                 int number = 0);

    std::string levels = "0", coins = "0";
};

} // namespace orbrush
