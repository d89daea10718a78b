#pragma once

#include "engine/app/application.h"
#include "game/core/testers/tester_switch.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

/// What a feature lets testers do with it: each is a button of their console, on its group's page. It is
/// added when the feature's manager begins:
///
///     TesterCommands::Add({.group = "Rushes",
///                          .name = "Key rush",
///                          .run = [this] { SetTestEvents(LiveEvent::KeyRush); }});
class TesterCommands {
public:
    struct Command {
        std::string group, name; // fit on a small button
        std::function<void()> run;
        std::function<bool()> isOn = {}; // of a switch, which `run` turns
    };
    static void Add(Command command) { All().push_back(std::move(command)); }
    static void AddSwitch(std::string group, std::string name, TesterSwitch turned) {
        Add({std::move(group), std::move(name), [=] { turned.Set(!turned()); }, turned});
    }
    static std::vector<Command>& All() { return App().Service<State>().commands; }

private:
    struct State {
        std::vector<Command> commands;
    };
};

} // namespace orbrush
