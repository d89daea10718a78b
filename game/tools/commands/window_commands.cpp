#include "game/core/testers/tester_commands.h"
#include "game/tools/commands/commands.h"
#include "game/tools/debug_console.h"
#include "game/tools/windows/tester_window.h"

namespace orbrush {
namespace {

/// Made when it is first opened.
void Open(const std::string& window) {
    Object& console = DebugConsole::Instance()->GetObject();
    Ref<Object> known = console.Find(window);
    if (!known)
        known = App().templates.Make("tools/" + window, &console);
    known->Get<TesterWindow>()->Open();
}

} // namespace

void AddWindowCommands() {
    constexpr std::pair<const char*, const char*> WINDOWS[] = {{"Tester tool", "TestLevels"},
                                                               {"Level source", "ConfigDebugConsole"},
                                                               {"Service calls", "ServiceCalls"}};
    for (const auto& [name, window] : WINDOWS)
        TesterCommands::Add({.group = "Windows",
                             .name = name,
                             .run = [window = std::string(window)] { Open(window); },
                             .page = TesterPage::Tools,
                             .closesConsole = true});
}

} // namespace orbrush
