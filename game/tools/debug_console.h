#pragma once

#include "engine/motion/tween.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

namespace orbrush {

class Text;

/// The testers' console: a small button over every screen, and the window that it opens. It begins with the
/// first look of a tester; with their right all ends that they have switched.
class DebugConsole final : public ZibSingletonSafe<DebugConsole> {
public:
    static constexpr const char* PP_TEST = "test"; // of AppConfig::TEST

    Ref<Object> openConsoleButton;
    ObjectTemplate window;  // made when it is first opened
    Ref<Object> debugToast; // what is told while a button is held
    Ref<Text> toastText;

    void ShowDebugWindow();
    void CloseDebugWindow();
    void ShowDebugButton() { openConsoleButton->SetActive(true); }
    void CloseAllDebugOption(); // until the console comes back

    void ShowToast(const std::string& text);
    void HideToastSoon();

    void Init() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Ref<Object> debugWindow;
    TweenHandle hideToast;
};

} // namespace orbrush
