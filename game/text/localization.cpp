#include "game/text/localization.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "game/text/row_ids.h"
#include "game/text/row_names.h"

#include <algorithm>
#include <filesystem>
#include <future>
#include <glib.h>
#include <memory>
#include <mutex>
#include <set>
#include <utility>

namespace orbrush {
namespace {

using Texts = std::array<std::string_view, LocalizationRow::Length>;

/// Also of the wide blanks of Asian keyboards.
std::string_view TrimAnySpace(std::string_view text) {
    const char* begin = text.data();
    const char* end = begin + text.size();
    while (begin < end && g_unichar_isspace(g_utf8_get_char(begin)))
        begin = g_utf8_next_char(begin);
    while (end > begin && g_unichar_isspace(g_utf8_get_char(g_utf8_prev_char(end))))
        end = g_utf8_prev_char(end);
    return {begin, size_t(end - begin)};
}

/// Another one when a file has changed.
std::string StateOf(const std::string& folder) {
    std::set<std::string> files;
    std::error_code ignored;
    for (const auto& file : std::filesystem::directory_iterator(folder, ignored))
        files.insert(file.path().string() + " " +
                     std::to_string(file.last_write_time(ignored).time_since_epoch().count()));
    std::string state;
    for (const std::string& file : files)
        state += file + "\n";
    return state;
}

using Table = std::shared_ptr<const Localization>;

/// The table is kept for the program's next game, unless somebody has changed a file meanwhile.
Table ReadTable(const std::string& folder) {
    static std::mutex mutex;
    static std::pair<std::string, Table> last;
    const std::lock_guard lock(mutex);
    const std::string state = StateOf(folder);
    if (last.first != state)
        last = {state, std::make_shared<const Localization>(folder)};
    return last.second;
}

struct TableOfGame {
    std::shared_future<Table> coming =
        std::async(std::launch::async, ReadTable, App().options.resources + "/texts");
};

/// What one language lacks, English has.
std::vector<TranslatedRow> TakeOrComplain(std::future<std::vector<TranslatedRow>>& coming) {
    try {
        return coming.get();
    } catch (const std::exception& error) {
        LogError(error.what());
        return {};
    }
}

/// The rows that tell of the languages themselves.
void FillHeader(std::vector<Texts>& table, const std::vector<TextLanguage>& languages) {
    for (size_t column = 0; column < languages.size(); ++column) {
        const TextLanguage& language = languages[column];
        table[size_t(rowIds::HEADER_CODE)][column] = language.code;
        table[size_t(rowIds::HEADER_VALUE)][column] = language.ownName;
        for (rowIds id : {rowIds::HEADER_SYSTEM_CODE, rowIds::HEADER_VALUE_3, rowIds::HEADER_VALUE_4,
                          rowIds::HEADER_VALUE_5})
            table[size_t(id)][column] = language.systemName;
    }
}

} // namespace

EnumNames NamesOf(rowIds) {
    EnumNames names;
    for (std::string_view name : ROW_NAMES)
        names.push_back({std::string(name), int64_t(names.size())});
    return names;
}

LocalizationRow::LocalizationRow(const Texts& given) {
    std::transform(given.begin(), given.end(), texts.begin(),
                   [](std::string_view text) { return std::string(TrimAnySpace(text)); });
}

const std::string& LocalizationRow::GetStringDataByIndex(int index) const {
    static const std::string NONE;
    return index >= 0 && index < Length ? texts[size_t(index)] : NONE;
}

const std::string& LocalizationRow::GetStringData(std::string_view colID) const {
    const auto column = std::find(std::begin(LANGUAGE_CODES), std::end(LANGUAGE_CODES), colID);
    return GetStringDataByIndex(int(column - std::begin(LANGUAGE_CODES)));
}

const Localization& Localization::Instance() {
    return *App().Service<TableOfGame>().coming.get();
}

void Localization::ReadAhead() {
    App().Service<TableOfGame>();
}

Localization::Localization(const std::string& folder) : rowNames(std::begin(ROW_NAMES), std::end(ROW_NAMES)) {
    languages = ReadLanguages(folder);
    if (languages.size() != LocalizationRow::Length)
        throw std::runtime_error(folder + "/languages.txt has changed since the game was built");
    std::vector<std::string> files;
    std::vector<std::future<std::vector<TranslatedRow>>> coming; // all at once: the game waits for them
    for (const TextLanguage& language : languages) {
        files.push_back(folder + "/" + language.FileName());
        coming.push_back(std::async(std::launch::async, ReadRowTexts, files.back()));
    }

    std::vector<Texts> table(rowNames.size());
    FillHeader(table, languages);
    for (size_t id = 0; id < rowNames.size(); ++id)
        idMapping.emplace(ROW_NAMES[id], rowIds(id));
    std::vector<std::vector<TranslatedRow>> read; // what the table points into while it is made
    for (size_t column = 0; column < languages.size(); ++column)
        for (const TranslatedRow& each : read.emplace_back(TakeOrComplain(coming[column])))
            if (const std::optional<rowIds> id = FindId(each.row))
                table[size_t(*id)][column] = each.text;
            else
                LogError(files[column] + ":" + std::to_string(each.line) + ": there is no row " + each.row);

    Rows.reserve(table.size());
    for (Texts& texts : table) {
        for (std::string_view& text : texts)
            if (text.empty())
                text = texts[0];
        Rows.emplace_back(texts);
    }
}

std::optional<rowIds> Localization::FindId(std::string_view name) const {
    const auto found = idMapping.find(name);
    return found == idMapping.end() ? std::nullopt : std::optional(found->second);
}

const LocalizationRow* Localization::GetRow(rowIds in_RowID) const {
    return size_t(in_RowID) < Rows.size() ? &Rows[size_t(in_RowID)] : nullptr;
}

const LocalizationRow* Localization::GetRow(std::string_view in_RowString) const {
    const std::optional<rowIds> id = FindId(in_RowString);
    return id ? GetRow(*id) : nullptr;
}

} // namespace orbrush
