#include "engine/ui/input_field.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/text/text_length.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<InputField> NAME("InputField");

constexpr double BLINK = 0.55; // seconds on, and as long off

constexpr std::string_view ADDRESS_SIGNS = "!#$%&'*+-/=?^_`{|}~.@";

} // namespace

std::vector<IntegerType::Name> NamesOf(ContentType) {
    return {{"standard", 0}, {"integer", 1}, {"email", 2}};
}

void InputField::Describe(Members& members) {
    Selectable::Describe(members);
    members.Add("text", &InputField::text);
    members.Add("label", &InputField::label);
    members.Add("placeholder", &InputField::placeholder);
    members.Add("caret", &InputField::caret);
    members.Add("selection", &InputField::selection);
    members.Add("contentType", &InputField::contentType);
    members.Add("characterLimit", &InputField::characterLimit);
    members.Add("valueChanged", &InputField::valueChanged);
    members.Add("submitted", &InputField::submitted);
    members.Add("editEnded", &InputField::editEnded);
    members.Operation("SetText", &InputField::SetText);
    members.Operation("Focus", &InputField::Focus);
}

void InputField::SetText(std::string newText) {
    edit.SetText(std::move(newText));
    ShowText();
}

void InputField::OnMembersChanged() {
    SetText(text);
}

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    ShowText();
}

void InputField::OnDisabled() {
    EndEdit();
    Selectable::OnDisabled();
}

// --- Focus

void InputField::Focus() {
    if (!IsInteractable())
        return;
    App().pointers.Select(&GetObject());
    isFocused = true;
    caretMovedAt = App().clock.realTime;
}

void InputField::EndEdit() {
    if (!isFocused)
        return;
    isFocused = false;
    if (IsSelected())
        App().pointers.Select(nullptr);
    edit.PlaceCaret(edit.Caret());
    ShowCaret();
    editEnded(Text());
}

void InputField::OnPointerClick(PointerData& pointer) {
    const bool isFirst = !isFocused;
    Focus();
    if (pointer.tapCount == 2 && !isFirst)
        edit.SelectAll();
    else
        edit.PlaceCaret(ByteAt(pointer.world));
}

void InputField::OnBeginDrag(PointerData& pointer) {
    Focus();
    edit.PlaceCaret(ByteAt(Camera::Main()->PixelsToWorld(pointer.pressPosition)));
}

void InputField::OnDrag(PointerData& pointer) {
    if (isFocused)
        edit.PlaceCaret(ByteAt(pointer.world), true);
}

// --- Keys

void InputField::OnFixedStep() {
    if (isFocused && (!IsSelected() || !IsInteractable()))
        EndEdit();
    for (const KeyStroke& stroke : App().input.Strokes())
        if (isFocused) // a key may end it
            Take(stroke);
}

void InputField::Take(const KeyStroke& stroke) {
    caretMovedAt = App().clock.realTime;
    if (!stroke.text.empty())
        return Type(stroke.text);
    if (stroke.control)
        return TakeCommand(stroke);
    const std::string before = Text();
    switch (stroke.key) {
    case Key::Left:
        edit.Move(-1, stroke.shift);
        break;
    case Key::Right:
        edit.Move(1, stroke.shift);
        break;
    case Key::Home:
    case Key::Up:
        edit.MoveToEnd(-1, stroke.shift);
        break;
    case Key::End:
    case Key::Down:
        edit.MoveToEnd(1, stroke.shift);
        break;
    case Key::Backspace:
        edit.Erase(-1);
        break;
    case Key::Delete:
        edit.Erase(1);
        break;
    case Key::Enter:
        submitted(Text());
        return EndEdit();
    case Key::Escape: // as a phone's back key only closes the keyboard
        App().input.TakeAway(Key::Escape);
        return EndEdit();
    default:
        break;
    }
    if (Text() != before) {
        ShowText();
        valueChanged(Text());
    }
}

void InputField::TakeCommand(const KeyStroke& stroke) {
    if (stroke.key == Key::A)
        return edit.SelectAll();
    if (stroke.key == Key::V)
        return Type(App().input.Clipboard());
    if ((stroke.key != Key::C && stroke.key != Key::X) || !edit.HasSelection())
        return;
    App().input.SetClipboard(edit.Selection());
    if (stroke.key == Key::X)
        Type("");
}

void InputField::Type(const std::string& letters) {
    const std::string before = Text();
    edit.Insert(Allowed(letters));
    if (Text() == before)
        return;
    ShowText();
    valueChanged(Text());
}

bool InputField::IsAllowed(std::string_view letter, bool first) const {
    const auto byte = static_cast<unsigned char>(letter[0]);
    switch (contentType) {
    case ContentType::Integer:
        return std::isdigit(byte) || (first && byte == '-');
    case ContentType::Email:
        return std::isalnum(byte) || ADDRESS_SIGNS.find(letter[0]) != ADDRESS_SIGNS.npos;
    default:
        return byte >= ' ' && byte != 0x7F;
    }
}

/// What of it may stand here, as far as there is room.
std::string InputField::Allowed(const std::string& letters) const {
    const int taken = TextLength(Text()) - TextLength(edit.Selection());
    std::string allowed;
    for (size_t i = 0, end = 0; i < letters.size(); i = end) {
        end = i + 1;
        while (end < letters.size() && (letters[end] & 0xC0) == 0x80)
            ++end;
        const std::string letter = letters.substr(i, end - i);
        if (!IsAllowed(letter, edit.SelectionStart() == 0 && allowed.empty()))
            continue;
        if (characterLimit > 0 && taken + TextLength(allowed) + TextLength(letter) > characterLimit)
            break;
        allowed += letter;
    }
    return allowed;
}

// --- What is seen

void InputField::ShowText() {
    text = Text();
    if (label)
        label->text = text;
    if (placeholder)
        placeholder->GetObject().SetActive(text.empty());
}

void InputField::OnLateStep() {
    Selectable::OnLateStep();
    ShowCaret();
}

float InputField::PlaceOf(size_t byte) const {
    // The same letters in the same look, cut off there.
    const std::string whole = std::exchange(label->text, Text().substr(0, byte));
    const float width = byte == 0 ? 0 : label->PreferredSize().x - label->margins.x - label->margins.width;
    label->text = whole;
    const float total =
        byte == whole.size() || label->align == TextAlign::Left ? width : label->PreferredSize().x;
    const float room = label->GetObject().LocalRect().width;
    const float start = label->align == TextAlign::Centre  ? (room - total) / 2
                        : label->align == TextAlign::Right ? room - total
                                                           : 0;
    return label->rightToLeft ? room - start - width : start + width;
}

size_t InputField::ByteAt(Vec2 world) const {
    if (!label)
        return Text().size();
    const Object& line = label->GetObject();
    const float at = line.ToLocal(world).x - line.LocalRect().x;
    size_t nearest = 0;
    float distance = 1e9f;
    for (size_t stop : edit.Stops())
        if (const float away = std::abs(PlaceOf(stop) - at); away < distance) {
            distance = away;
            nearest = stop;
        }
    return nearest;
}

void InputField::ShowCaret() {
    const bool hasSelection = isFocused && edit.HasSelection();
    const bool isDark = std::fmod(App().clock.realTime - caretMovedAt, 2 * BLINK) > BLINK;
    if (caret)
        caret->SetActive(isFocused && !hasSelection && !isDark);
    if (selection)
        selection->SetActive(hasSelection);
    if (!label || !label->GetObject().GetParent())
        return;

    auto place = [](Object& part, float from, float width) {
        RectLayout layout = part.GetLayout();
        layout.anchorMin.x = layout.anchorMax.x = layout.pivot.x = 0;
        layout.position.x = from;
        layout.sizeDelta.x = width;
        part.SetLayout(layout);
    };
    const float at = isFocused ? PlaceOf(edit.Caret()) : 0;
    if (caret && caret->IsActive())
        place(*caret, at, caret->GetLayout().sizeDelta.x);
    if (hasSelection && selection) {
        const float from = PlaceOf(edit.SelectionStart()), to = PlaceOf(edit.SelectionEnd());
        place(*selection, std::min(from, to), std::abs(from - to));
    }

    // The line with a long text is pushed so far that the caret is seen.
    Object& line = *label->GetObject().GetParent();
    const float room = line.LocalRect().width;
    scrolled = isFocused ? Clamp(scrolled, at - room, std::max(0.0f, at)) : 0;
    if (line.GetLayout().position.x != -scrolled)
        line.SetAnchoredPosition({-scrolled, line.GetLayout().position.y});
}

} // namespace orbrush
