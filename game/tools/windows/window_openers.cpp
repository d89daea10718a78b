#include "game/tools/windows/window_openers.h"

#include "engine/object/component_type.h"
#include "game/core/testers/tester_commands.h"
#include "game/tools/windows/tester_window.h"

namespace orbrush {
namespace {

const ComponentName<WindowOpeners> WINDOW_OPENERS("WindowOpeners");

constexpr struct {
    const char *name, *window; // of the template
} WINDOWS[] = {
    {"Tester tool", "TestLevels"}, {"Level source", "ConfigDebugConsole"}, {"Service calls", "ServiceCalls"}};

} // namespace

void WindowOpeners::OnStarted() {
    for (const auto& [name, window] : WINDOWS)
        TesterCommands::Add({.group = "Windows",
                             .name = name,
                             .run = [this, window = std::string(window)] { Open(window); },
                             .page = TesterPage::Tools,
                             .closesConsole = true});
}

void WindowOpeners::Open(const std::string& window) {
    Ref<Object> known = GetObject().Find(window);
    if (!known)
        known = App().templates.Make("tools/" + window, &GetObject());
    known->SetAsLastSibling();
    known->Get<TesterWindow>()->Open();
}

} // namespace orbrush
