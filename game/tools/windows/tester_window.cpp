#include "game/tools/windows/tester_window.h"

#include "engine/app/application.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/layout_element.h"
#include "game/core/text_rows.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float LEAST_WIDTH = 170, GAP = 10; // of a button, and between two

} // namespace

void TesterWindow::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TesterWindow, window, opener, contents);
}

void TesterWindow::OnStarted() {
    opener->GetBelow<orbrush::Button>(true)->click.Add(this, &TesterWindow::Open);
    window->FindBelow("CloseButton")->Get<orbrush::Button>()->click.Add(this, &TesterWindow::Close);
}

/// Over all others, and the buttons that open them.
void TesterWindow::Open() {
    GetObject().SetAsLastSibling();
    window->SetActive(true);
    opener->SetActive(false);
}

void TesterWindow::Close() {
    window->SetActive(false);
    opener->SetActive(true);
}

bool TesterWindow::IsOpen() const {
    return window && window->IsActive();
}

void TesterWindow::OnStep() {
    if (!IsOpen())
        return;
    next = 0;
    NewRow();
    Show();
    pressed = NONE;
    DropFrom(next);
}

int TesterWindow::NumberIn(const std::string& text) {
    int number = 0;
    return ReadWhole(text, number) ? number : 0;
}

// --- What can stand in it

void TesterWindow::Heading(const std::string& text) {
    NewRow();
    Keep("tools/WindowHeading", *contents).Get<Text>()->SetText(text);
}

void TesterWindow::Label(const std::string& text) {
    NewRow();
    Keep("tools/WindowLabel", *contents).Get<Text>()->SetText(text);
}

bool TesterWindow::Button(const std::string& caption) {
    InRow("tools/WindowButton").Find("Face/Label")->Get<Text>()->SetText(caption);
    return WasPressed();
}

bool TesterWindow::Choice(const std::string& caption, bool isOn, bool isLong) {
    constexpr int MANY = 4;
    const Object& choice =
        InRow("tools/WindowChoice", float(Columns()) / (isLong && Columns() < MANY ? 1 : 2));
    choice.Find("Chosen")->SetActive(isOn);
    choice.Find("Label")->Get<Text>()->SetText(caption);
    return WasPressed();
}

void TesterWindow::Field(std::string& text, const std::string& hint, bool isWide) {
    const Object& object =
        InRow("tools/WindowField", isWide ? (freeColumns > 1 ? freeColumns : float(Columns())) - 1 : 1);
    InputField& field = *object.Get<InputField>();
    std::string& last = widgets[next - 1].text;
    if (isNew || text != last) // not by the tester
        field.SetText(text);
    last = text = field.Text();
    field.placeholder->SetText(hint);
}

// --- Where

/// Leaves the widgets' edges clear of the list's.
float TesterWindow::Width() const {
    constexpr float MARGIN = 4;
    return contents->LocalRect().width - MARGIN;
}

int TesterWindow::Columns() const {
    return std::max(int((Width() + GAP) / (LEAST_WIDTH + GAP)), 2);
}

Object& TesterWindow::InRow(const std::string& kind, float columns) {
    if (columns > freeColumns) {
        row = &Keep("tools/WindowRow", *contents);
        freeColumns = float(Columns());
    }
    freeColumns -= columns;
    Object& widget = Keep(kind, *row);
    const float column = (Width() + GAP) / float(Columns());
    widget.Get<LayoutElement>()->preferredWidth = column * columns - GAP;
    return widget;
}

/// The one that stood here in the last step, if it was of this kind. Else all that follow are made anew.
Object& TesterWindow::Keep(const std::string& kind, Object& parent) {
    const size_t place = next++;
    isNew = place >= widgets.size() || widgets[place].kind != kind;
    if (!isNew)
        return *widgets[place].object;
    DropFrom(place);
    const Ref<Object> made = App().templates.Make(kind, &parent);
    widgets.push_back({kind, made});
    if (const Ref<orbrush::Button> button = made->Get<orbrush::Button>())
        button->click.Add(this, [this, place] { pressed = place; });
    return *made;
}

void TesterWindow::DropFrom(size_t first) {
    for (size_t i = first; i < widgets.size(); ++i)
        if (const Ref<Object>& object = widgets[i].object) {
            object->SetActive(false); // its row closes up at once
            object->Destroy();
        }
    widgets.resize(std::min(first, widgets.size()));
}

} // namespace orbrush
