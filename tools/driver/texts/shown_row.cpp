/*
 * Finds the table row behind an English text by working backwards from the words on the screen.
 * EnglishRows indexes the English column once as an application service; FindShownRow looks there
 * for a row with exactly these words, and then for one whose words fit around filled places. The
 * ShownRow it returns can be said again through TextStrings in whatever language is then set. So
 * finding has to happen while the game speaks English, and saying comes after the switch.
 */
#include "tools/driver/texts/shown_row.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/ui/text/row_text.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <cctype>
#include <map>

namespace orbrush {
namespace {

/// Shorter words between the places of a row could stand in any text.
constexpr size_t LEAST_LETTERS = 3;
/// What a place that nobody has filled yet may hold.
constexpr const char* LARGE_VALUE = "150";

/// A row with places: the words before, between and after them, and the number of each place.
struct Pattern {
    rowIds id;
    std::vector<std::string> words;
    std::vector<size_t> places;
    size_t letters = 0;
};

// `whole` keeps every row for the same English words, since their translations may differ; Choose
// picks one of them.
struct EnglishRows {
    std::map<std::string, std::vector<rowIds>> whole;
    std::vector<Pattern> patterns; // those with the most words first
    EnglishRows();
};

// Cuts the text at {0} and {1}, so `words` has one entry more than `places`. "Buy {0} for {1}!"
// gives the words "Buy ", " for " and "!", the places 0 and 1, and 6 letters. Other braces, such
// as {2}, stay part of the words.
Pattern ReadPattern(rowIds id, const std::string& text) {
    Pattern pattern{id, {""}, {}, 0};
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}' &&
            (text[i + 1] == '0' || text[i + 1] == '1')) {
            pattern.places.push_back(size_t(text[i + 1] - '0'));
            pattern.words.emplace_back();
            i += 2;
        } else {
            pattern.words.back() += text[i];
            // Without the cast, bytes above 127 could reach isalpha as negative numbers, which is
            // undefined.
            pattern.letters += std::isalpha((unsigned char)text[i]) != 0;
        }
    return pattern;
}

EnglishRows::EnglishRows() {
    const Localization& table = Localization::Instance();
    for (size_t i = 0; i < table.Rows.size(); ++i) {
        if (table.rowNames[i].starts_with("HEADER_"))
            continue;
        const std::string& text = table.Rows[i][0];
        // The position in the table is the id, so `Rows` and `rowNames` must keep the order of
        // rowIds.
        whole[text].push_back(rowIds(i));
        // A row like "{0}/{1}" has no letters and would fit any fraction, so it is found only
        // through `whole`.
        if (Pattern pattern = ReadPattern(rowIds(i), text);
            !pattern.places.empty() && pattern.letters >= LEAST_LETTERS)
            patterns.push_back(std::move(pattern));
    }
    // The first pattern that fits wins, so the more specific ones must come first. Otherwise
    // "Level {0}" would take "Level 4 reached" and read "4 reached" as its value, before "Level
    // {0} reached" had its turn.
    std::stable_sort(patterns.begin(), patterns.end(),
                     [](const Pattern& a, const Pattern& b) { return a.letters > b.letters; });
}

// Walks along the text from one piece of words to the next and takes what lies between as values.
// "Buy 3 for 20!" against "Buy {0} for {1}!" yields "3" and "20".
std::optional<std::vector<std::string>> ValuesIn(const std::string& text, const Pattern& pattern) {
    if (!text.starts_with(pattern.words[0]))
        return std::nullopt;
    // Both entries exist even for a row with one place, because Say reads both.
    std::vector<std::string> values(2);
    size_t at = pattern.words[0].size();
    for (size_t i = 0; i < pattern.places.size(); ++i) {
        const std::string& next = pattern.words[i + 1];
        const bool isLast = i + 1 == pattern.places.size();
        // The last words are searched from the end, so that a value may contain them: "{0}!" reads
        // "Hi!" out of "Hi!!". With no words after it, a place takes all the rest.
        const size_t end = next.empty() ? text.size() : isLast ? text.rfind(next) : text.find(next, at);
        // A place must hold something, and the last words must end the text.
        if (end == text.npos || end <= at || (isLast && end + next.size() != text.size()))
            return std::nullopt;
        values[pattern.places[i]] = text.substr(at, end - at);
        at = end + next.size();
    }
    return values;
}

/// Many rows may say the same in English. The one of the template is meant, or else the shortest, which finds
/// less but never a fault that isn't there.
rowIds Choose(const std::vector<rowIds>& rows, rowIds named) {
    if (std::find(rows.begin(), rows.end(), named) != rows.end())
        return named;
    // Counts the bytes of all languages together, as the English words of these rows are equal
    // anyway.
    const auto length = [](rowIds id) {
        size_t all = 0;
        for (int i = 0; i < LocalizationRow::Length; ++i)
            all += Localization::Instance().GetRow(id)->GetStringDataByIndex(i).size();
        return all;
    };
    return *std::min_element(rows.begin(), rows.end(),
                             [&](rowIds a, rowIds b) { return length(a) < length(b); });
}

// A value can be the text of a row itself, and is then translated too. What matches no row is kept
// as it is.
std::string SayValue(const std::string& value) {
    const auto& whole = App().Service<EnglishRows>().whole;
    const auto known = whole.find(value);
    return known == whole.end() ? value : TextStrings::Get(Choose(known->second, {}));
}

} // namespace

std::string ShownRow::Name() const {
    return Localization::Instance().rowNames[size_t(id)];
}

std::string ShownRow::Say() const {
    return before + TextStrings::GetFmt(id, SayValue(values[0]), SayValue(values[1])) + after;
}

std::optional<ShownRow> FindShownRow(const Text& text) {
    if (!text.markup)
        return std::nullopt; // a player has typed it, and may say what a row says, too
    const EnglishRows& english = App().Service<EnglishRows>();
    const Ref<RowText> row = text.GetObject().Get<RowText>();
    // Until a match is found, the id is only a hint for Choose. The large values remain when a
    // text still shows its bare row, such as "Level {0}"; a fitting pattern replaces them.
    ShownRow shown{row ? row->rowId : rowIds{}, {LARGE_VALUE, LARGE_VALUE}, "", ""};
    std::string plain = text.text;
    // The sizes are compared as well because both ends could claim the same letters: a lone "*"
    // starts and ends with "*", and the subtraction below would wrap around.
    if (row && plain.starts_with(row->prepend) && plain.ends_with(row->append) &&
        plain.size() >= row->prepend.size() + row->append.size()) {
        shown.before = row->prepend;
        shown.after = row->append;
        plain = plain.substr(row->prepend.size(), plain.size() - row->prepend.size() - row->append.size());
    }
    if (const auto same = english.whole.find(plain); same != english.whole.end()) {
        shown.id = Choose(same->second, shown.id);
        return shown;
    }
    // Here the row that RowText names has no say; the order of the patterns alone decides.
    for (const Pattern& pattern : english.patterns)
        if (const auto values = ValuesIn(plain, pattern)) {
            shown.id = pattern.id;
            shown.values = *values;
            return shown;
        }
    return std::nullopt;
}

} // namespace orbrush
