#pragma once

#include "engine/object/event.h"
#include "engine/ui/selectable.h"
#include "engine/ui/text_edit.h"

#include <string>

namespace orbrush {

struct KeyStroke;
class Text;

enum class ContentType { Standard, Integer, Email };
std::vector<IntegerType::Name> NamesOf(ContentType);

/// What the player writes: one line, or several where its label wraps. It has the keys from a tap on it until
/// one beside it, Enter or Escape. Label, caret and selection lie side by side in an object that is moved
/// when a single line is longer than its room.
class InputField final : public Selectable, public IPointerClick, public IBeginDrag, public IDrag {
public:
    Ref<orbrush::Text> label, placeholder;
    Ref<Object> caret, selection; // a stroke, and what lies behind chosen letters
    ContentType contentType = ContentType::Standard;
    int characterLimit = 0;          // in 16-bit units, as names are counted everywhere; 0 is none
    Event<std::string> valueChanged; // by the player
    Event<std::string> submitted;    // Enter
    Event<std::string> editEnded;    // the keys go elsewhere

    const std::string& Text() const { return edit.Text(); }
    void SetText(std::string text);
    bool IsFocused() const { return isFocused; }
    void Focus();
    void EndEdit();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFixedStep() override; // before others ask for the back key
    void OnLateStep() override;
    void OnMembersChanged() override;
    void OnPointerClick(PointerData& pointer) override;
    void OnBeginDrag(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    void Take(const KeyStroke& stroke);
    void TakeCommand(const KeyStroke& stroke);
    void Type(const std::string& letters);
    bool IsAllowed(std::string_view letter, bool first) const;
    std::string Allowed(const std::string& letters) const;
    void ShowText();
    void ShowCaret();
    void ShowSelection(const std::vector<Rect>& lines);
    void Place(Object& part, const Rect& at, float width) const;
    void ScrollTo(float caretPlace);
    void MoveLine(int direction, bool selecting);

    // In the label's space
    Rect PlaceOf(size_t byte) const;
    std::vector<Rect> PlaceOfSelection() const;
    size_t ByteNear(Vec2 place) const;
    size_t ByteAt(Vec2 world) const;

    std::string text; // as templates and copies know it
    TextEdit edit;
    bool isFocused = false;
    double caretMovedAt = 0;
    std::vector<Ref<Object>> selections; // one for each line of what is chosen
    float scrolled = 0;                  // how far a long text is pushed to the left
};

} // namespace orbrush
