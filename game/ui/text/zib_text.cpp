/*
 * Passes words and style on to the Text of its object, and sets that Text's direction from the two
 * settings, the words themselves or the game's language. The public methods that touch the Text
 * get it from Writing(), which begins the component if need be and looks the Text up until it is
 * found, so calls made before OnCreated() work too. Without a Text the setters change nothing on
 * screen and the getters give empty, false or 0.
 */
#include "game/ui/text/zib_text.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/text/direction.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {
const ComponentName<ZibText> ZIB_TEXT("ZibText");

/// What players typed has a direction of its own.
bool IsFromRight(const ZibText& text, const Text& writing, const std::string& words) {
    // isForcedRTL wins even when allowRTL is off; with both off the text runs from the left,
    // whatever its words are.
    if (text.isForcedRTL || !text.allowRTL)
        return text.isForcedRTL;
    // Words with markup are not examined. They take the language's direction, as do words for
    // which ReadsRightToLeft() has no answer.
    const std::optional<bool> own = writing.markup ? std::nullopt : ReadsRightToLeft(words);
    return own.value_or(TextStrings::IsRTL());
}

} // namespace

void ZibText::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ZibText, allowRTL, isForcedRTL);
    m.Operation("Set", &ZibText::SetText);
}

void ZibText::Begin() {
    // The flag must be set before Refresh(), which comes back here through Writing(): set later,
    // the two would call each other without end.
    if (std::exchange(hasBegun, true))
        return;
    TextStrings::LanguageChanged.Add(this, &ZibText::Refresh);
    Refresh();
}

Text* ZibText::Writing() {
    Begin();
    if (!text)
        text = GetObject().Get<Text>();
    return text.Get();
}

void ZibText::Refresh() {
    if (Text* writing = Writing())
        writing->rightToLeft = IsFromRight(*this, *writing, writing->text);
}

void ZibText::Set(const std::string& newText) {
    if (Text* writing = Writing()) {
        // Worked out from newText, since writing->text still holds the old words.
        writing->rightToLeft = IsFromRight(*this, *writing, newText);
        writing->SetText(newText);
    }
    // Listeners are told even when there is no Text or the words are the same as before.
    OnTextChanged();
}

std::string ZibText::Get() {
    Text* writing = Writing();
    return writing ? writing->text : "";
}

bool ZibText::GetRTL() {
    Text* writing = Writing();
    return writing && writing->rightToLeft;
}

void ZibText::SetColor(Color color) {
    if (Text* writing = Writing())
        writing->color = color;
}

void ZibText::SetFont(const std::string& font) {
    if (Text* writing = Writing())
        writing->font = font;
}

std::string ZibText::GetFont() {
    Text* writing = Writing();
    return writing ? writing->font : "";
}

void ZibText::SetFontSize(float size) {
    if (Text* writing = Writing())
        writing->size = size;
}

void ZibText::SetFontMaterial(const MaterialRef<TextMaterial>& material) {
    if (Text* writing = Writing())
        writing->fontMaterial = material;
}

void ZibText::SetSpacing(float spacing) {
    if (Text* writing = Writing())
        writing->characterSpacing = spacing;
}

void ZibText::SetMargin(float left, float top, float right, float bottom) {
    // The second and fourth arguments change places: the Text is given left, bottom, right, top.
    if (Text* writing = Writing())
        writing->margins = {left, bottom, right, top};
}

void ZibText::SetBestFit(bool on) {
    if (Text* writing = Writing())
        writing->bestFit = on;
}

bool ZibText::GetBestFit() {
    Text* writing = Writing();
    return writing && writing->bestFit;
}

int ZibText::GetBestFitFontSize() {
    Text* writing = Writing();
    if (!writing)
        return 0;
    // Only a maxSize of 0 is filled in. Later calls keep that value, even if SetFontSize() has
    // changed the size since.
    if (writing->maxSize == 0)
        writing->maxSize = writing->size; // it can grow again after it was given a smaller one
    // Fitting is switched on just for the measurement and then put back as it was. The cast drops
    // the fraction: 23.8 gives 23.
    const bool wasFitted = std::exchange(writing->bestFit, true);
    const int size = int(writing->ShownSize());
    writing->bestFit = wasFitted;
    return size;
}

} // namespace orbrush
