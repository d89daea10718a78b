#pragma once

#include "engine/app/application.h"
#include "game/core/testers/enhanced_debug_tool.h"

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

/// The tabs of the testers' console. A group stands where its first command says.
enum class TesterPage { Time, Levels, Player, Events, People, Makers, Tools };

/// To join: the makers, with a button or a switch on the testers' console.
/// What a feature lets testers do with it: each is a button of their console, in its group. It is added when
/// the feature's manager begins:
///
///     TesterCommands::Add({.group = "Rushes",
///                          .name = "Key rush",
///                          .run = [this] { SetTestEvents(LiveEvent::KeyRush); }});
class TesterCommands {
public:
    /// Of a button that goes on as long as it is held.
    struct Hold {
        std::function<std::string(int times)> toast; // how far it has come; may be empty
        /// Comes each time that it runs again. Long: it was held for a second.
        std::function<void(bool isLong)> before = {};
        std::function<void()> tap = {}; // in place of `run`, when it was only touched
    };
    struct Command {
        std::string group, name; // fit on a small button
        std::function<void()> run = {};
        std::function<bool()> isOn = {}; // of a switch, which `run` turns
        TesterPage page = TesterPage::Events;
        /// Says more than the name. With nothing to run it is a line to read.
        std::function<std::string()> label = {};
        /// In place of `run`: takes the number from its group's field, in which this one stands at first.
        std::function<void(int)> runWith = {};
        int number = 1;
        std::function<bool()> isShown = {}; // of what makes sense only now and then
        bool closesConsole = false;         // to let its effect be seen
        Hold hold = {};
    };
    static void Add(Command command) { All().push_back(std::move(command)); }
    static void AddSwitch(std::string group, std::string name, TesterSwitch turned,
                          TesterPage page = TesterPage::Events) {
        Add({std::move(group), std::move(name), [=] { turned.Set(!turned()); }, turned, page});
    }
    /// One that is forgotten when the game ends.
    static void AddSwitch(std::string group, std::string name, bool EnhancedDebugTool::Switches::*turned,
                          TesterPage page = TesterPage::Events) {
        Add({std::move(group), std::move(name), [=] { EnhancedDebugTool::Now().*turned ^= true; },
             [=] { return EnhancedDebugTool::Now().*turned; }, page});
    }
    static std::vector<Command>& All() { return App().Service<State>().commands; }
    /// Does nothing for who is no tester (any more), nor when it isn't shown.
    static void Run(const Command& command, int number = 0);

private:
    struct State {
        std::vector<Command> commands;
    };
};

} // namespace orbrush
