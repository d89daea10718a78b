/*
 * Lets the player write into a label. Taps and drags give the field the focus and place the caret;
 * the fixed step then hands each key stroke to `edit`, which holds the real text, while `text` and
 * the label are copies that ShowText renews. The late step draws caret and selection from the
 * places that the label's letters have. The focus hangs on being the selected object: when that is
 * lost, the next fixed step ends the edit and calls `editEnded`.
 */
#include "engine/ui/input_field.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/draw/text_carets.h"
#include "engine/object/component_type.h"
#include "engine/text/text_length.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush {
namespace {

const ComponentName<InputField> INPUT_FIELD("InputField");

constexpr double BLINK = 0.55; // seconds on, and as long off

constexpr std::string_view ADDRESS_SIGNS = "!#$%&'*+-/=?^_`{|}~.@";

} // namespace

std::vector<IntegerType::Name> NamesOf(ContentType) {
    return {{"standard", 0}, {"integer", 1}, {"email", 2}};
}

void InputField::Describe(Members& members) {
    Selectable::Describe(members);
    ORBRUSH_MEMBERS(members, InputField, text, label, placeholder, caret, selection, contentType,
                    characterLimit, valueChanged, submitted, editEnded);
    members.Operation("SetText", &InputField::SetText);
    members.Operation("Focus", &InputField::Focus);
}

void InputField::SetText(std::string newText) {
    edit.SetText(std::move(newText));
    ShowText();
}

// `text` has been written from outside and must be taken over into `edit`, or the next ShowText
// would overwrite it with the old content.
void InputField::OnMembersChanged() {
    SetText(text);
}

void InputField::OnEnabled() {
    Selectable::OnEnabled();
    ShowText();
}

// The edit ends before the base class switches off, so a field that is disabled while focused
// still calls `editEnded`.
void InputField::OnDisabled() {
    EndEdit();
    Selectable::OnDisabled();
}

// --- Focus

void InputField::Focus() {
    if (!IsInteractable())
        return;
    // Must come with the focus, as OnFixedStep ends the edit of a field that isn't selected.
    App().pointers.Select(&GetObject());
    isFocused = true;
    caretMovedAt = App().clock.realTime;
}

void InputField::EndEdit() {
    if (!isFocused)
        return;
    // Cleared first, so that a call of EndEdit from within what follows returns at once, and so
    // that ShowCaret hides the caret and scrolls back to the start.
    isFocused = false;
    // If another object has been selected meanwhile, it must keep its selection.
    if (IsSelected())
        App().pointers.Select(nullptr);
    edit.PlaceCaret(edit.Caret());
    ShowCaret();
    editEnded(Text());
}

void InputField::OnPointerClick(PointerData& pointer) {
    if (pointer.isDragging) // has chosen letters
        return;
    // Read before Focus, which sets `isFocused`. The first tap on a number chooses all of it; in
    // other cases a double tap is needed for that.
    const bool isFirst = !isFocused;
    Focus();
    const bool isWrittenAnew = contentType == ContentType::Integer; // as numbers mostly are
    if (isFirst ? isWrittenAnew : pointer.tapCount == 2)
        edit.SelectAll();
    else
        edit.PlaceCaret(ByteAt(pointer.world));
}

void InputField::OnBeginDrag(PointerData& pointer) {
    Focus();
    // A drag is noticed some way after the press, so the choice starts where the finger went down,
    // and OnDrag extends it from there.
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
    // Starts the blinking anew, so the caret stays visible while keys arrive.
    caretMovedAt = App().clock.realTime;
    if (!stroke.text.empty())
        return Type(stroke.text);
    if (stroke.control)
        return TakeCommand(stroke);
    // Compared after the key, so that moving the caret, or erasing where nothing is left to erase,
    // doesn't call `valueChanged`.
    const std::string before = Text();
    switch (stroke.key) {
    case Key::Left:
        edit.Move(-1, stroke.shift);
        break;
    case Key::Right:
        edit.Move(1, stroke.shift);
        break;
    case Key::Up:
        MoveLine(-1, stroke.shift);
        break;
    case Key::Down:
        MoveLine(1, stroke.shift);
        break;
    case Key::Home:
        edit.MoveToEnd(-1, stroke.shift);
        break;
    case Key::End:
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
        // The key is used up here, so that those who ask for it later in this step don't go back
        // as well.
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

/// To the line above or below; beyond the first and the last one to the text's end.
void InputField::MoveLine(int direction, bool selecting) {
    if (!label)
        return;
    const Rect here = PlaceOf(edit.Caret());
    // Aims one line height away from the middle of the caret; y grows upwards, so at a middle of
    // 50 and a height of 20, direction -1 looks at 70. If the nearest stop is still on the same
    // line, there is no further line that way.
    const size_t there = ByteNear({here.x, here.Center().y - float(direction) * here.height});
    if (PlaceOf(there).y == here.y)
        edit.MoveToEnd(direction, selecting);
    else
        edit.PlaceCaret(there, selecting);
}

void InputField::TakeCommand(const KeyStroke& stroke) {
    if (stroke.key == Key::A)
        return edit.SelectAll();
    if (stroke.key == Key::V)
        return Type(App().input.Clipboard());
    // Without a selection the clipboard keeps what it has.
    if ((stroke.key != Key::C && stroke.key != Key::X) || !edit.HasSelection())
        return;
    App().input.SetClipboard(edit.Selection());
    // Puts nothing in place of the selection, and reports the change as typing does.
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
    // The first byte decides for the whole letter. It is made unsigned because the character tests
    // of the standard library don't take negative values, and so that letters beyond ASCII pass
    // the default case, which refuses control characters such as line breaks.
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
    // Chosen letters are about to be replaced and don't count: with a limit of 10, a full text and
    // 3 of its letters chosen, 7 are taken and 3 new ones fit.
    const int taken = TextLength(Text()) - TextLength(edit.Selection());
    std::string allowed;
    for (size_t i = 0, end = 0; i < letters.size(); i = end) {
        end = i + 1;
        // Bytes of the form 10xxxxxx continue a UTF-8 letter, so a letter is kept or dropped as a
        // whole.
        while (end < letters.size() && (letters[end] & 0xC0) == 0x80)
            ++end;
        const std::string letter = letters.substr(i, end - i);
        // A minus passes only at the very start: of "--5" pasted into an empty number, "-5"
        // remains.
        if (!IsAllowed(letter, edit.SelectionStart() == 0 && allowed.empty()))
            continue;
        // Stops instead of skipping, or a shorter letter further on could slip in behind a gap.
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

Rect InputField::PlaceOf(size_t byte) const {
    return label ? FindCarets(*label, {byte})[0] : Rect();
}

// Needs a label, which the callers check, and at least one stop. Carets and stops share their
// indices.
size_t InputField::ByteNear(Vec2 place) const {
    const std::vector<size_t>& stops = edit.Stops();
    const std::vector<Rect> carets = FindCarets(*label, stops);
    const auto distance = [&](const Rect& caret) { // the line counts more
        return std::pair(std::abs(caret.Center().y - place.y), std::abs(caret.x - place.x));
    };
    return stops[size_t(std::ranges::min_element(carets, {}, distance) - carets.begin())];
}

size_t InputField::ByteAt(Vec2 world) const {
    return label ? ByteNear(label->GetObject().ToLocal(world)) : Text().size();
}

/// A rectangle for each line of it.
std::vector<Rect> InputField::PlaceOfSelection() const {
    std::vector<size_t> chosen;
    std::ranges::copy_if(edit.Stops(), std::back_inserter(chosen), [this](size_t stop) {
        return stop >= edit.SelectionStart() && stop <= edit.SelectionEnd();
    });
    std::vector<Rect> lines;
    // Carets with the same y belong to one line, whose rectangle grows with each: narrow carets at
    // 10, 18 and 25 give one from 10 to 25.
    for (const Rect& caret : FindCarets(*label, chosen)) {
        if (lines.empty() || lines.back().y != caret.y)
            lines.push_back(caret);
        Rect& line = lines.back();
        const float end = std::max(line.x + line.width, caret.x);
        line.x = std::min(line.x, caret.x);
        line.width = end - line.x;
    }
    return lines;
}

void InputField::ShowSelection(const std::vector<Rect>& lines) {
    // The first rectangle is `selection` itself, further ones are copies of it. They are never
    // removed, only switched off when fewer lines are chosen.
    while (selections.size() < lines.size()) {
        selections.push_back(selections.empty() ? selection : selection->Copy(selection->GetParent()));
        selections.back()->SetSiblingIndex(0); // behind the letters
    }
    for (size_t i = 0; i < selections.size(); ++i) {
        selections[i]->SetActive(i < lines.size());
        if (i < lines.size())
            Place(*selections[i], lines[i], lines[i].width);
    }
}

/// One line is as high as the field allows, several as high as their letters.
void InputField::Place(Object& part, const Rect& at, float width) const {
    const Rect room = label->GetObject().LocalRect();
    RectLayout layout = part.GetLayout();
    // Anchored to the left edge, and for several lines to the bottom, so the position is the
    // distance from the label's own edge. For a single line the vertical layout stays as the
    // template has it.
    layout.anchorMin.x = layout.anchorMax.x = layout.pivot.x = 0;
    layout.position.x = at.x - room.x;
    layout.sizeDelta.x = width;
    if (label->wrap) {
        layout.anchorMin.y = layout.anchorMax.y = layout.pivot.y = 0;
        layout.position.y = at.y - room.y;
        layout.sizeDelta.y = at.height;
    }
    part.SetLayout(layout);
}

void InputField::ShowCaret() {
    const bool hasSelection = isFocused && edit.HasSelection();
    // A round takes 1.1 seconds: 0.7 after the last key the caret is dark, at 1.2 it is 0.1 into
    // the next round and seen again.
    const bool isDark = std::fmod(App().clock.realTime - caretMovedAt, 2 * BLINK) > BLINK;
    if (caret)
        caret->SetActive(isFocused && !hasSelection && !isDark);
    if (!label || !label->GetObject().GetParent())
        return;
    if (selection)
        ShowSelection(hasSelection ? PlaceOfSelection() : std::vector<Rect>());
    const Rect here = isFocused ? PlaceOf(edit.Caret()) : Rect();
    if (caret && caret->IsActive())
        Place(*caret, here, caret->GetLayout().sizeDelta.x);
    if (!label->wrap)
        ScrollTo(isFocused ? here.x - label->GetObject().LocalRect().x : 0);
}

/// The line with a long text is pushed so far that the caret is seen.
void InputField::ScrollTo(float caretPlace) {
    Object& line = *label->GetObject().GetParent();
    // Moves no further than needed. In a room of 200, a caret at 260 pushes the text by 60; back
    // at 100 it is still in view and nothing moves; at 30 the push shrinks to 30.
    scrolled =
        isFocused ? Clamp(scrolled, caretPlace - line.LocalRect().width, std::max(0.0f, caretPlace)) : 0;
    if (line.GetLayout().position.x != -scrolled)
        line.SetAnchoredPosition({-scrolled, line.GetLayout().position.y});
}

} // namespace orbrush
