#include "game/tools/debug_window.h"

#include "engine/base/text.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "game/core/string_lib.h"
#include "game/core/version.h"
#include "game/tools/debug_console.h"
#include "game/tools/long_press_button.h"

#include <cctype>
#include <charconv>
#include <set>

namespace orbrush {
namespace {

const ComponentName<DebugWindow> DEBUG_WINDOW("DebugWindow");
constexpr const char* TABS[] = {"Time", "Levels", "Player", "Events", "People", "Makers", "Tools"};

/// "Old User : ", or "Small clans", and its state.
std::string LabelOf(const TesterCommands::Command& command) {
    if (command.label)
        return command.label();
    if (!command.isOn)
        return command.name;
    const bool isPrefix = !std::isalnum(static_cast<unsigned char>(command.name.back()));
    return command.name + (isPrefix ? "" : ": ") + TrueOrFalse(command.isOn());
}

/// What is no number counts as 0.
int NumberIn(const Ref<InputField>& field) {
    int number = 0;
    std::from_chars(field->Text().data(), field->Text().data() + field->Text().size(), number);
    return number;
}

/// In the place of what was there.
void Renew(Ref<Object>& content, const char* look, Object& place) {
    if (content) {
        content->SetActive(false);
        content->Destroy();
    }
    content = App().templates.Make(look, &place);
}

/// The one of them that is chosen looks so.
void Choose(const Object& choices, const std::string& name) {
    for (const Ref<Toggle>& each : choices.GetAllBelow<Toggle>(true))
        each->SetOnSilently(each->GetObject().name == name);
}

void AddChoice(Object& place, const char* look, const std::string& name, std::function<void()> choose) {
    const Ref<Object> choice = App().templates.Make(look, &place);
    choice->name = name;
    choice->Find("Label")->Get<Text>()->SetText(name);
    choice->Get<Toggle>()->valueChanged.Add(&*choice->Get<Toggle>(), [choose](bool) { choose(); });
}

} // namespace

void DebugWindow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DebugWindow, build, tabs, groups, list);
    m.Operation("Close", &DebugWindow::Close);
}

void DebugWindow::OnStarted() {
    for (int i = 0; i < int(std::size(TABS)); ++i)
        AddChoice(*tabs, "tools/Tab", TABS[i], [this, i] { ShowPage(TesterPage(i)); });
    ShowPage(page);
}

void DebugWindow::OnEnabled() {
    const Vec2 size = App().ScreenSize();
    build->SetText(std::string(APP_VERSION) + "-A-" + std::to_string(BUILD_NUMBER) + "     " +
                   std::to_string(int(size.x)) + "x" + std::to_string(int(size.y)));
}

void DebugWindow::Close() {
    DebugConsole::Instance()->CloseDebugWindow();
}

void DebugWindow::ShowPage(TesterPage newPage) {
    page = newPage;
    Choose(*tabs, TABS[int(page)]);
    std::set<std::string> seen, names;
    for (const Command& each : TesterCommands::All())
        if (seen.insert(each.group).second && each.page == page)
            names.insert(each.group);
    Renew(choices, "tools/Groups", *groups);
    for (const std::string& name : names)
        AddChoice(*choices, "tools/Group", name, [this, name] { ShowGroup(name); });
    if (!names.contains(chosen[page]))
        chosen[page] = names.empty() ? "" : *names.begin();
    ShowGroup(chosen[page]);
}

void DebugWindow::ShowGroup(const std::string& group) {
    chosen[page] = group;
    Choose(*choices, group);
    Renew(tools, "tools/ToolList", *list);
    shown.clear();
    numberField = tools->GetBelow<InputField>(true);
    numberField->GetObject().GetParent()->SetActive(false);
    for (const Command& each : TesterCommands::All()) {
        if (each.group != group)
            continue;
        if (each.runWith) {
            Add(each, *numberField->GetObject().GetParent(), "tools/Tool");
            numberField->SetText(std::to_string(each.number));
            numberField->GetObject().GetParent()->SetActive(true);
        } else {
            each.run ? Add(each, *tools->Find("Tools"), "tools/Tool")
                     : Add(each, *tools->Find("Lines"), "tools/Line");
        }
    }
    ShowLabels();
}

void DebugWindow::Add(const Command& command, Object& place, const char* look) {
    const Ref<Object> tool = App().templates.Make(look, &place);
    tool->name = Trim(command.name);
    shown.push_back({tool, tool->GetBelow<Text>(true), command});
    const Ref<Button> button = tool->Get<Button>();
    if (!button)
        return;
    if (command.hold.toast) {
        EnableLongPressButton& held = tool->Add<EnableLongPressButton>();
        held.command = command;
        button->click.Add(&held, &EnableLongPressButton::Click);
    } else {
        button->click.Add(this, [this, command] { Press(command); });
    }
}

void DebugWindow::Press(const Command& command) {
    if (command.closesConsole)
        Close();
    TesterCommands::Run(command, command.runWith ? NumberIn(numberField) : 0);
}

void DebugWindow::ShowLabels() {
    bool isEmpty = true;
    for (const Shown& each : shown) {
        each.tool->SetActive(!each.command.isShown || each.command.isShown());
        isEmpty = isEmpty && !each.tool->IsActive();
        each.label->SetText(LabelOf(each.command));
        if (each.command.isOn)
            each.tool->Get<Image>()->sprite =
                App().pictures->Find(each.command.isOn() ? "ui/button_small_green" : "ui/button_small_blue");
    }
    tools->Find("Nothing")->SetActive(isEmpty);
}

} // namespace orbrush
