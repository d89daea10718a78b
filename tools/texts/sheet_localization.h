#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

class Json;
class Members;

/// Brings the texts from the translators' spreadsheet into resources/texts. The sheet's first row is "ID" and
/// the languages' codes, each further one a row's name and its texts. Columns headed "void" or "ignore" are
/// notes, and so are the last two.
class sheetLocalization {
public:
    struct Settings {
        std::string service;   // the address of the spreadsheet service
        std::string gameNames; // the document that lists each game's name and document
        std::string game;
        static void Describe(Members& members);
    };
    struct KeyVal {
        std::string key;
        std::vector<std::string> values; // the key, too
    };
    enum CSVType { Complete = 0, CJK = 1, ExceptCJK = 2 };
    using Download = std::function<std::string(const std::string& url)>; // throws when it fails

    /// `texts` is the folder that is kept up to date, `output` takes tables for other programs.
    sheetLocalization(Settings settings, std::string texts, std::string output, Download download);

    // What a person asks for. True when all went well; thingsHappening tells how far it got.
    bool DownloadGameNameIdsJson();
    bool DownloadLocalizationJson(); // of the game at selectedGameIndex
    bool DownloadAllLocalizationBundlesOnOneClick();

    std::string thingsHappening = "...";
    std::vector<KeyVal> GameNameIdsList;
    size_t selectedGameIndex = 0; // 0 is the list's heading: no game
    std::vector<KeyVal> keyValsList;

    /// The sheet as a table that spreadsheets and font tools open: whole, or only its columns of Chinese,
    /// Korean and Japanese, or all others.
    void CreateScript(const std::string& name, CSVType type) const;

private:
    std::string DownloadJsonFromURL(const std::string& spreadSheetID) const;
    void GetDictinaryValue(const Json& reply);
    bool isFirstKeyIsID() const;

    Settings settings;
    std::string texts, output;
    Download download;
};

/// Puts a sheet's texts into the files of a folder, each into its place and with the comments that stand
/// there. Throws, and changes nothing, when the sheet lacks a row or a language that the game has.
void WriteTextFiles(const std::vector<sheetLocalization::KeyVal>& sheet, const std::string& folder);

} // namespace orbrush
