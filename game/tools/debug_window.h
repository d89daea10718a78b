#pragma once

#include "engine/object/component.h"
#include "game/core/testers/tester_commands.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

class InputField;
class Text;

/// The window of the testers' console. It knows no feature: each tab lists the groups of TesterCommands that
/// stand there, and below them what the chosen one can do. Labels keep up with what they tell.
class DebugWindow final : public Component {
public:
    Ref<Text> build;                // version and resolution
    Ref<Object> tabs, groups, list; // where the tabs, the page's groups and the group's tools go

    void OnStarted() override;
    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    void OnStep() override { ShowLabels(); }
    void Close();
    static void Describe(Members& members);

private:
    using Command = TesterCommands::Command;

    void ShowPage(TesterPage newPage);
    void ShowGroup(const std::string& group);
    void Add(const Command& command, Object& place, const char* look);
    void Press(const Command& command);
    void ShowLabels();

    struct Shown {
        Ref<Object> tool;
        Ref<Text> label;
        Command command;
    };
    std::vector<Shown> shown;
    TesterPage page = TesterPage::Time;
    std::map<TesterPage, std::string> chosen; // group of each page
    Ref<Object> choices, tools;
    Ref<InputField> numberField;
};

} // namespace orbrush
