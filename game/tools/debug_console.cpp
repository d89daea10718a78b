#include "game/tools/debug_console.h"

namespace orbrush {

static const ComponentName<DebugConsole> DEBUG_CONSOLE("DebugConsole");

void DebugConsole::Describe(Members& m) {
    Component::Describe(m);
    m.Add("openConsoleButton", &DebugConsole::openConsoleButton).Required();
    m.Add("window", &DebugConsole::window);
    m.Operation("ShowDebugWindow", &DebugConsole::ShowDebugWindow);
    m.Operation("CloseDebugWindow", &DebugConsole::CloseDebugWindow);
    m.Operation("CloseAllDebugOption", &DebugConsole::CloseAllDebugOption);
}

void DebugConsole::ShowDebugWindow() {
    if (!debugWindow)
        debugWindow = window.Copy(&GetObject());
    debugWindow->SetActive(true);
}

void DebugConsole::CloseDebugWindow() {
    if (debugWindow)
        debugWindow->SetActive(false);
}

void DebugConsole::CloseAllDebugOption() {
    CloseDebugWindow();
    openConsoleButton->SetActive(false);
}

} // namespace orbrush
