#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

namespace orbrush {

/// The testers' console: a small button over every screen, and the window that it opens.
class DebugConsole final : public ZibSingletonSafe<DebugConsole> {
public:
    Ref<Object> openConsoleButton;
    ObjectTemplate window; // made when it is first opened

    void ShowDebugWindow();
    void CloseDebugWindow();
    void ShowDebugButton() { openConsoleButton->SetActive(true); }
    void CloseAllDebugOption();

    static void Describe(Members& members);

private:
    Ref<Object> debugWindow;
};

} // namespace orbrush
