#include "game/tools/debug_console.h"

#include "engine/draw/text.h"
#include "engine/store/preference_store.h"
#include "game/economy/app_config.h"
#include "game/reminders/local_notifications.h"
#include "game/tools/commands/commands.h"

#include <utility>

namespace orbrush {

static const ComponentName<DebugConsole> DEBUG_CONSOLE("DebugConsole");

void DebugConsole::Describe(Members& m) {
    Component::Describe(m);
    m.Add("openConsoleButton", &DebugConsole::openConsoleButton).Required();
    m.Add("window", &DebugConsole::window);
    m.Add("debugToast", &DebugConsole::debugToast).Required();
    m.Add("toastText", &DebugConsole::toastText).Required();
    m.Operation("ShowDebugWindow", &DebugConsole::ShowDebugWindow);
    m.Operation("CloseDebugWindow", &DebugConsole::CloseDebugWindow);
    m.Operation("CloseAllDebugOption", &DebugConsole::CloseAllDebugOption);
}

void DebugConsole::Init() {
    if (IsMe())
        AddConsoleCommands();
}

void DebugConsole::OnEnabled() {
    if (!IsMe()) // a new start of the game brings another, which goes at once
        return;
    AppConfig::TEST() = App().plainStore->GetBool(PP_TEST);
    ShowDebugButton();
}

/// What others know of testers ends, too.
void DebugConsole::OnDisabled() {
    if (!IsMe())
        return;
    AppConfig::TEST() = false;
    if (std::exchange(SeasonalPackManager::ThemeForTest(), std::nullopt) &&
        SeasonalPackManager::HasInstance())
        SeasonalPackManager::Instance()->Refresh();
    if (LocalNotifications::HasInstance())
        LocalNotifications::Instance()->isTest = false;
}

void DebugConsole::ShowDebugWindow() {
    if (!debugWindow)
        debugWindow = window.Copy(&GetObject());
    debugWindow->SetActive(true);
}

void DebugConsole::CloseDebugWindow() {
    debugToast->SetActive(false);
    if (debugWindow)
        debugWindow->SetActive(false);
}

void DebugConsole::CloseAllDebugOption() {
    CloseDebugWindow();
    openConsoleButton->SetActive(false);
}

// --- The toast

void DebugConsole::ShowToast(const std::string& text) {
    if (text.empty())
        return;
    hideToast.Cancel();
    toastText->SetText(text);
    debugToast->SetActive(true);
    debugToast->SetAsLastSibling();
}

void DebugConsole::HideToastSoon() {
    constexpr float REST = 1.5f; // seconds
    hideToast.Cancel();
    hideToast = Tween(this).After(REST, [this] { debugToast->SetActive(false); }).SetRealTime();
}

} // namespace orbrush
