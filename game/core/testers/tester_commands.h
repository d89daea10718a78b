#pragma once

#include "engine/app/application.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

/// What a feature lets testers do with it: each is a button of their console. It is added when the feature's
/// manager begins:
///
///     TesterCommands::Add("Key rush", [this] { SetTestEvents(LiveEvent::KeyRush); });
class TesterCommands {
public:
    struct Command {
        std::string name; // fits on a small button
        std::function<void()> run;
    };
    static void Add(std::string name, std::function<void()> run) {
        All().push_back({std::move(name), std::move(run)});
    }
    static std::vector<Command>& All() { return App().Service<State>().commands; }

private:
    struct State {
        std::vector<Command> commands;
    };
};

} // namespace orbrush
