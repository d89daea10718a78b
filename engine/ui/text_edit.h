#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// A line of text with a caret and a selection. Places are bytes of the UTF-8 text; the caret only stands
/// where a reader would put it, never inside a letter with its marks.
class TextEdit {
public:
    const std::string& Text() const { return text; }
    void SetText(std::string newText); // the caret goes to its end
    size_t Caret() const { return caret; }
    void PlaceCaret(size_t place, bool selecting = false);

    size_t SelectionStart() const { return caret < anchor ? caret : anchor; }
    size_t SelectionEnd() const { return caret < anchor ? anchor : caret; }
    bool HasSelection() const { return caret != anchor; }
    std::string Selection() const { return text.substr(SelectionStart(), SelectionEnd() - SelectionStart()); }
    void SelectAll();

    void Insert(std::string_view letters); // in place of the selection
    void Erase(int direction);             // the selection, or the letter before (-1) or behind (1) the caret
    void Move(int direction, bool selecting);
    void MoveToEnd(int direction, bool selecting) { PlaceCaret(direction < 0 ? 0 : text.size(), selecting); }

    /// Everywhere the caret can stand, from 0 to the text's length.
    const std::vector<size_t>& Stops() const;

private:
    size_t Neighbour(int direction) const;
    std::string text;
    size_t caret = 0, anchor = 0;
    mutable std::vector<size_t> stops; // of `text`; none until they are asked for
};

} // namespace orbrush
