/*
 * Downloads a list of games, then the sheet of the chosen game, and writes its texts out as text
 * files and CSV tables. DownloadAllLocalizationBundlesOnOneClick runs the whole chain; the two
 * other downloads are its steps and can be called singly, in that order. They pass data on through
 * the public members: GameNameIdsList and selectedGameIndex say which document to fetch, and
 * keyValsList holds the converted sheet from which the output is made. thingsHappening is set
 * along the way, so after a failure it names the last step reached.
 */
#include "tools/texts/sheet_localization.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/json.h"
#include "engine/reflect/describe.h"

#include <algorithm>
#include <filesystem>
#include <strings.h>

namespace orbrush {
namespace {

constexpr size_t NOTE_COLUMNS = 2; // the last ones of a sheet
// Positions in KeyVal::values, both included, not columns of the sheet: the key is 0, and columns
// that aren't exported don't count. A language added or moved before them shifts this range.
constexpr size_t FIRST_CJK = 13, LAST_CJK = 16;

/// The service wraps its JSON into a call: name({...});
Json Unwrap(std::string_view reply) {
    // With "name({...});" this cuts up to the first brace, then the line end, then the ");" at the
    // back. The trim has to come before the last cut, or a final line break would be counted as
    // one of the two characters. Both std::min calls keep the cuts within the text when the reply
    // is shorter or has no brace.
    reply.remove_prefix(std::min(reply.find('{'), reply.size()));
    reply = Trim(reply);
    reply.remove_suffix(std::min<size_t>(2, reply.size()));
    return Json::Parse(reply);
}

// Rows may have fewer cells than the heading, so a missing cell reads as empty, just like a null
// value. Values that aren't text, such as numbers, come back as their JSON.
std::string CellText(const Json& row, size_t column) {
    const std::vector<Json>& cells = row["c"].list;
    if (column >= cells.size())
        return "";
    const Json& value = cells[column]["v"];
    return value.kind == Json::Kind::Text ? value.text : value.IsNull() ? "" : value.Write();
}

bool IsExported(const std::string& heading) {
    return !heading.empty() && strcasecmp(heading.c_str(), "void") != 0 &&
           strcasecmp(heading.c_str(), "ignore") != 0;
}

// A field with a comma, quote or line break is quoted and its own quotes doubled: a "b", c becomes
// "a ""b"", c".
std::string CsvField(const std::string& text) {
    return text.find_first_of(",\"\n") == text.npos ? text : '"' + Replace(text, "\"", "\"\"") + '"';
}

void Write(const std::filesystem::path& file, const std::string& text) {
    std::filesystem::create_directories(file.parent_path());
    WriteWhole(file, text);
}

} // namespace

void sheetLocalization::Settings::Describe(Members& m) {
    m.Add("service", &Settings::service);
    m.Add("gameNames", &Settings::gameNames);
    m.Add("game", &Settings::game);
}

sheetLocalization::sheetLocalization(Settings settings, std::string texts, std::string output,
                                     Download download)
    : settings(std::move(settings)), texts(std::move(texts)), output(std::move(output)),
      download(std::move(download)) {}

std::string sheetLocalization::DownloadJsonFromURL(const std::string& spreadSheetID) const {
    return download(settings.service + "/spreadsheets/d/" + spreadSheetID + "/gviz/tq?tqx=out:json");
}

// Guards the rule that entry 0 is the heading row, on which WriteTextFiles relies when it compares
// language codes there and takes rows from 1 on.
bool sheetLocalization::isFirstKeyIsID() const {
    return !keyValsList.empty() && Trim(keyValsList[0].key) == "ID";
}

bool sheetLocalization::DownloadGameNameIdsJson() {
    thingsHappening = "Downloading";
    const Json reply = Unwrap(DownloadJsonFromURL(settings.gameNames));
    GameNameIdsList.clear();
    for (const Json& row : reply["table"]["rows"].list)
        GameNameIdsList.push_back({CellText(row, 0), {CellText(row, 1)}});
    // The heading row is in the list too, so this asks for at least two rows below it.
    const bool hasGames = GameNameIdsList.size() > 2;
    thingsHappening = hasGames ? "Creating enum" : "No Ids found check the sheet";
    return hasGames;
}

// Needs GameNameIdsList to be filled first; an index past its end throws from at().
bool sheetLocalization::DownloadLocalizationJson() {
    if (selectedGameIndex == 0) {
        thingsHappening = "Select Game Name";
        return false;
    }
    // Stands outside the try block, so a failed download goes on to the caller. Only a reply that
    // arrived but can't be converted is caught, and then saved for a person to look at.
    const std::string reply = DownloadJsonFromURL(GameNameIdsList.at(selectedGameIndex).values[0]);
    thingsHappening = "Downloaded now converting";
    // GetDictinaryValue appends, so a second download would otherwise add to the first one's rows.
    keyValsList.clear();
    try {
        const Json json = Unwrap(reply);
        thingsHappening = "converted -> filling Key Val List";
        GetDictinaryValue(json);
    } catch (const std::exception& error) {
        LogError(error.what());
        thingsHappening = "json downloaded but unable to convert. Check step Downloaded json";
        Write(output + "/sheet/DownloadedFile.json", reply);
        return false;
    }
    thingsHappening =
        isFirstKeyIsID() ? "Filled Key Val List" : "Check value in ID_Full - Language Italion - pieno";
    return isFirstKeyIsID();
}

void sheetLocalization::GetDictinaryValue(const Json& reply) {
    const std::vector<Json>& rows = reply["table"]["rows"].list;
    const size_t cells = rows.empty() ? 0 : rows[0]["c"].list.size();
    std::vector<size_t> columns;
    // Written as a sum because cells - NOTE_COLUMNS would wrap around for a sheet of fewer than
    // two cells. With 8 cells, columns 0 to 5 are looked at.
    for (size_t column = 0; column + NOTE_COLUMNS < cells; ++column)
        if (IsExported(CellText(rows[0], column)))
            columns.push_back(column);
    LogInfo("Valid Col Count " + std::to_string(columns.size()));

    // The heading row goes through here as well and becomes entry 0. Each entry gets one value per
    // exported column, so a position means the same language in all of them: if column 2 is
    // "void", values[2] comes from column 3.
    for (const Json& row : rows) {
        KeyVal entry{CellText(row, 0), {}};
        for (size_t column : columns)
            entry.values.push_back(CellText(row, column));
        if (!entry.key.empty())
            keyValsList.push_back(std::move(entry));
    }
}

bool sheetLocalization::DownloadAllLocalizationBundlesOnOneClick() {
    if (!DownloadGameNameIdsJson())
        return false;
    const auto game = std::find_if(GameNameIdsList.begin(), GameNameIdsList.end(),
                                   [&](const KeyVal& each) { return each.key == settings.game; });
    // An unknown game falls back to 0, the heading, which DownloadLocalizationJson refuses with
    // "Select Game Name".
    selectedGameIndex = game == GameNameIdsList.end() ? 0 : size_t(game - GameNameIdsList.begin());
    if (!DownloadLocalizationJson())
        return false;

    thingsHappening = "Creating script";
    // Comes before the tables, since it throws when the sheet doesn't fit the game; the CSV files
    // then stay as they were.
    WriteTextFiles(keyValsList, texts);
    CreateScript("Localization_ToUse", Complete);
    CreateScript("Localization_ToUse_Cjk", CJK);
    CreateScript("Localization_ToUse_ExceptCJK", ExceptCJK);
    CreateScript("Localization", Complete);
    thingsHappening = "Script created";
    return true;
}

void sheetLocalization::CreateScript(const std::string& name, CSVType type) const {
    std::string table;
    for (const KeyVal& entry : keyValsList) {
        std::string line;
        for (size_t i = 0; i < entry.values.size(); ++i) {
            const bool isCjk = i >= FIRST_CJK && i <= LAST_CJK;
            // Complete skips nothing. The key at position 0 lies outside the range, so the CJK
            // table holds texts without row names.
            if (type != Complete && isCjk != (type == CJK))
                continue;
            line += CsvField(entry.values[i]);
            if (i + 1 < entry.values.size())
                line += ',';
        }
        table += line + "\n";
    }
    Write(output + "/CSV/Localization/" + name + ".csv", table);
}

} // namespace orbrush
