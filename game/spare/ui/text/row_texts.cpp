/*
 * Labels that fill themselves from rows of the text table, by way of TextStrings. Most do it in
 * Refresh, after the base class has done its part, so that their own text is the one that stays.
 * The animated label instead runs a loop of tweens: type a row, wait, erase it, go on to the next.
 * Disabling it cancels the tweens and so ends the loop.
 */
#include "game/spare/ui/text/row_texts.h"

#include "engine/motion/tween.h"
#include "game/core/library_setting.h"
#include "game/ui/text/text_strings.h"

#include <glib.h>

namespace orbrush {
namespace {

const ComponentName<MultiTagRowText> MULTI_TAG_ROW_TEXT("MultiTagRowText");
const ComponentName<CrossPlatformTextUpdater> CROSS_PLATFORM_TEXT("CrossPlatformTextUpdater");
const ComponentName<CurrentLanguage> CURRENT_LANGUAGE("CurrentLanguage");
const ComponentName<AnimateRowTexts> ANIMATE_ROW_TEXTS("AnimateRowTexts");

// Counts UTF-8 characters, not bytes: "é" is one letter but two bytes.
int CountLetters(const std::string& text) {
    return int(g_utf8_strlen(text.c_str(), gssize(text.size())));
}

std::string FirstLetters(const std::string& text, int count) {
    // The count is capped because stepping beyond the last character would run past the end of the
    // string.
    const char* end = g_utf8_offset_to_pointer(text.c_str(), std::min(count, CountLetters(text)));
    return text.substr(0, size_t(end - text.c_str()));
}

} // namespace

void MultiTagRowText::Describe(Members& m) {
    ZibText::Describe(m);
    ORBRUSH_MEMBERS(m, MultiTagRowText, autoSetText, rowIds, addNewLine, semiColon, prepend, append);
}

void MultiTagRowText::Refresh() {
    ZibText::Refresh();
    if (!autoSetText)
        return;
    std::string all;
    for (const orbrush::rowIds& id : rowIds) {
        // Compares addresses, not ids, so a later row with the same id as the first still gets its
        // separator. With both flags set, rows A and B become "A", a line break, then ": B".
        if (&id != &rowIds.front())
            all += std::string(addNewLine ? "\n" : "") + (semiColon ? ": " : "");
        all += TextStrings::Get(id);
    }
    Set(prepend + all + append);
}

void CrossPlatformTextUpdater::Describe(Members& m) {
    ZibText::Describe(m);
    ORBRUSH_MEMBERS(m, CrossPlatformTextUpdater, rowId_Android, rowId_Amazon, rowId_iOS);
}

void CrossPlatformTextUpdater::Refresh() {
    ZibText::Refresh();
    Set(TextStrings::Get(ZibLibSetting::IsAmazon() ? rowId_Amazon : rowId_Android));
}

void CurrentLanguage::Refresh() {
    ZibText::Refresh();
    if (TextStrings::HasInstance())
        Set(TextStrings::Instance()->LanguageValue);
}

void AnimateRowTexts::Describe(Members& m) {
    ZibText::Describe(m);
    ORBRUSH_MEMBERS(m, AnimateRowTexts, startRandomIndex, rowIds);
}

void AnimateRowTexts::OnEnabled() {
    Set("");
    // An empty list does no harm here, as Type returns before it uses the index.
    selectedIndex = startRandomIndex ? App().random.Range(0, int(rowIds.size())) : 0;
    Tween(this).After(0.25f, [this] { Type(); });
}

void AnimateRowTexts::OnDisabled() {
    App().tweens.Cancel(GetObject());
}

// Moves the number of visible letters from one count to the other; typing counts up and erasing
// counts down. `whole` is captured by value because the label's own text changes on the way.
void AnimateRowTexts::ShowLetters(const std::string& whole, int from, int to, float seconds,
                                  std::function<void()> onComplete) {
    Tween(this)
        .Value(float(from), float(to), seconds,
               [this, whole](float count) { Set(FirstLetters(whole, int(count))); })
        .OnComplete(std::move(onComplete));
}

void AnimateRowTexts::Type() {
    if (rowIds.empty())
        return;
    // Both the index and the list are public and may have changed since the index was chosen.
    selectedIndex = std::clamp(selectedIndex, 0, int(rowIds.size()) - 1);
    const std::string whole = TextStrings::Get(rowIds[size_t(selectedIndex)]);
    const int letters = CountLetters(whole);
    // A tenth of a second per letter, at most 1.5, plus 0.5: 10 letters take 1.5 seconds, 15 or
    // more take 2.
    ShowLetters(whole, CountLetters(Get()), letters, std::min(float(letters) / 10, 1.5f) + 0.5f,
                [this] { Tween(this).After(2.5f, [this] { Erase(); }); });
}

void AnimateRowTexts::Erase() {
    ShowLetters(Get(), CountLetters(Get()), 0, 0.5f, [this] {
        // Wraps round to the first row: of three rows, index 2 is followed by 0.
        selectedIndex = (selectedIndex + 1) % int(rowIds.size());
        Type();
    });
}

} // namespace orbrush
