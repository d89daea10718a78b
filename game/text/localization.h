#pragma once

#include "engine/reflect/describe.h"
#include "game/text/language_codes.h" // made by the build from resources/texts/languages.txt
#include "game/text/text_files.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace orbrush {

/// A row of the table. Who names one includes game/text/row_ids.h, which the build makes of rows.txt: so a
/// new row compiles nobody else.
enum class rowIds : int;
/// Templates and records name a row by its id.
EnumNames NamesOf(rowIds);

/// One text in all languages.
class LocalizationRow {
public:
    static constexpr int Length = int(std::size(LANGUAGE_CODES));

    explicit LocalizationRow(const std::array<std::string_view, Length>& texts);

    /// Empty for anything but a column's exact code, such as "ZH-TW", or its index.
    const std::string& GetStringData(std::string_view colID) const;
    const std::string& GetStringDataByIndex(int index) const;
    const std::string& operator[](int index) const { return GetStringDataByIndex(index); }

private:
    std::array<std::string, Length> texts;
};

/// All that a player can read: a row a text, a column a language. Read from resources/texts when first asked
/// for; where a translation is missing stands the English text. Most callers want TextStrings.
class Localization {
public:
    using rowIds = orbrush::rowIds;

    static const Localization& Instance();
    /// Begins to read it on other threads, so that the first who asks needn't wait.
    static void ReadAhead();

    std::vector<std::string> rowNames; // the name of each row's id, in order
    std::vector<LocalizationRow> Rows;
    std::vector<TextLanguage> languages; // a column each

    std::optional<rowIds> FindId(std::string_view name) const;

    /// Null when there is no such row.
    const LocalizationRow* GetRow(rowIds in_RowID) const;
    const LocalizationRow* GetRow(std::string_view in_RowString) const;

    explicit Localization(const std::string& folder);

private:
    std::unordered_map<std::string_view, rowIds> idMapping;
};

} // namespace orbrush
