/*
 * Edits UTF-8 text by bytes, with the selection lying between caret and anchor. Insert() and
 * Erase() build a new text and pass it to SetText(), which makes it valid, drops the cached stops
 * and sends the caret to the end; only then is the caret placed. Pango finds the stops when they
 * are next asked for.
 */
#include "engine/ui/text_edit.h"

#include <pango/pango.h>

#include <algorithm>

namespace orbrush {

const std::vector<size_t>& TextEdit::Stops() const {
    if (!stops.empty())
        return stops;
    const int letters = int(g_utf8_strlen(text.data(), gssize(text.size())));
    // One mark more than letters, for the place behind the last. Empty text thus still has one
    // stop, 0.
    std::vector<PangoLogAttr> marks(size_t(letters) + 1);
    pango_get_log_attrs(text.data(), int(text.size()), -1, pango_language_get_default(), marks.data(),
                        letters + 1);
    const char* at = text.data();
    for (int i = 0; i <= letters; ++i) {
        if (marks[size_t(i)].is_cursor_position || i == 0 || i == letters)
            stops.push_back(size_t(at - text.data()));
        if (i < letters)
            at = g_utf8_next_char(at);
    }
    return stops;
}

void TextEdit::SetText(std::string newText) {
    if (!g_utf8_validate(newText.data(), gssize(newText.size()), nullptr)) {
        char* valid = g_utf8_make_valid(newText.data(), gssize(newText.size()));
        newText = valid;
        g_free(valid);
    }
    text = std::move(newText);
    stops.clear();
    caret = anchor = text.size();
}

void TextEdit::PlaceCaret(size_t place, bool selecting) {
    // A place between stops moves on to the next: an e with a combining accent takes 3 bytes, so
    // place 1 becomes 3.
    auto next = std::lower_bound(Stops().begin(), Stops().end(), place);
    caret = next == Stops().end() ? text.size() : *next;
    if (!selecting)
        anchor = caret;
}

void TextEdit::SelectAll() {
    anchor = 0;
    caret = text.size();
}

void TextEdit::Insert(std::string_view letters) {
    const size_t start = SelectionStart();
    const std::string before = text.substr(0, start) + std::string(letters);
    const std::string behind = text.substr(SelectionEnd());
    SetText(before + behind);
    // Counted from the end, since making the text valid can change the length of what was
    // inserted. With bc selected in abcd, xyz gives axyzd and caret 5 - 1 = 4.
    PlaceCaret(text.size() - std::min(text.size(), behind.size()));
}

size_t TextEdit::Neighbour(int direction) const {
    auto here = std::lower_bound(Stops().begin(), Stops().end(), caret);
    if (direction < 0)
        return here == Stops().begin() ? 0 : *(here - 1);
    // The last stop is the text's length, so before the end there is one more to step to.
    return caret == text.size() ? caret : *(here + 1);
}

void TextEdit::Erase(int direction) {
    // Selects the neighbouring letter, then replaces it with nothing. At the end of the text in
    // that direction the selection stays empty and nothing is lost.
    if (!HasSelection())
        anchor = Neighbour(direction);
    Insert("");
}

void TextEdit::Move(int direction, bool selecting) {
    // Without selecting, a step only collapses the selection to its edge on that side.
    if (HasSelection() && !selecting)
        return PlaceCaret(direction < 0 ? SelectionStart() : SelectionEnd());
    PlaceCaret(Neighbour(direction), selecting);
}

} // namespace orbrush
