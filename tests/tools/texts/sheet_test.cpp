#include "engine/base/project_folder.h"
#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/text/text_files.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"
#include "tools/texts/row_source.h"
#include "tools/texts/sheet_localization.h"

#include <filesystem>
#include <map>

namespace orbrush {
namespace {

using Cells = std::vector<std::vector<std::string>>;

/// As the service sends it.
std::string Reply(const Cells& rows) {
    std::string text = "/*O_o*/\nanswer({\"status\":\"ok\",\"table\":{\"rows\":[";
    for (const auto& row : rows) {
        text += &row == &rows[0] ? "{\"c\":[" : ",{\"c\":[";
        for (const std::string& cell : row)
            text +=
                (&cell == &row[0] ? "" : ",") + (cell.empty() ? "null" : "{\"v\":" + QuoteJson(cell) + "}");
        text += "]}";
    }
    return text + "]}});\n ";
}

class SheetTest : public testing::Test {
protected:
    TemporaryFolder folder;
    LogCatcher log;
    std::map<std::string, std::string> replies; // by the document's id
    sheetLocalization tool{{"https://sheets", "names", "Ours"},
                           folder / "texts",
                           folder / "out",
                           [this](const std::string& url) {
                               const std::string id(Split(url, '/')[5]);
                               EXPECT_EQ(url,
                                         "https://sheets/spreadsheets/d/" + id + "/gviz/tq?tqx=out:json");
                               return replies.at(id);
                           }};

    SheetTest() {
        folder.Write("texts/languages.txt", "0 | EN | English | English | English | 1,234.5 | 20% | $4.99\n"
                                            "1 | AR | Arabic | عربى | Arabic | 1,234.5 | 20% | 4.99 $\n");
        folder.Write("texts/rows.txt", "HEADER_CODE\nID_A\nID_B\n");
        folder.Write("texts/en.txt", "# English\n\n# First\nID_A = Old\n\n# Second\nID_B = Stays\n");
        folder.Write("texts/ar.txt", "ID_B = قديم\n");
        replies["names"] = Reply({{"Game", "Id"}, {"Other", "other"}, {"Ours", "ours"}});
    }
    std::string Read(const std::string& name) { return ReadFile(folder / name).value_or("(no file)"); }
};

TEST_F(SheetTest, TheSheetsTextsComeIntoTheFilesWithTheirComments) {
    const Cells sheet = {
        {"ID", "EN", "void", "AR", "note", "note"},      {"HEADER_CODE", "EN", "", "AR", "", ""},
        {"ID_A", "One, \"{0}\"\nTwo ", "x", "", "", ""}, {"", "a row without a name", "", "", "", ""},
        {"ID_NEW", "New", "x", "لديك {0}", "", ""},      {"ID_B", "Stays", "x", "جديد", "", ""}};
    replies["ours"] = Reply(sheet);
    EXPECT_TRUE(tool.DownloadAllLocalizationBundlesOnOneClick());
    EXPECT_EQ(tool.thingsHappening, "Script created");
    EXPECT_EQ(Read("texts/rows.txt"), "HEADER_CODE\nID_A\nID_NEW\nID_B\n");
    const std::string english =
        "# English\n\n# First\nID_A = One, \"{0}\"<br>Two\nID_NEW = New\n\n# Second\nID_B = Stays\n";
    EXPECT_EQ(Read("texts/en.txt"), english);
    EXPECT_EQ(Read("texts/ar.txt"), "ID_NEW = لديك {0}\nID_B = جديد\n");
    EXPECT_EQ(Read("out/CSV/Localization/Localization.csv"),
              "ID,EN,AR\nHEADER_CODE,EN,AR\nID_A,\"One, \"\"{0}\"\"\nTwo \",\nID_NEW,New,لديك "
              "{0}\nID_B,Stays,جديد\n");

    EXPECT_TRUE(tool.DownloadAllLocalizationBundlesOnOneClick());
    EXPECT_EQ(Read("texts/en.txt"), english) << "a second run changes nothing";
}

TEST_F(SheetTest, AWrongSheetChangesNoText) {
    const std::vector<std::pair<Cells, std::string>> wrong = {
        {{{"ID", "EN", "AR", "", ""}, {"ID_A", "a", "a"}}, "no row HEADER_CODE"},
        {{{"ID", "AR", "EN", "", ""}}, "should be EN"},
        {{{"ID", "EN", "AR", "", ""}, {"ID A", "a", "a"}}, "can't be the name"},
        {{{"ID", "EN", "AR", "", ""}, {"ID_A", "a", "a"}, {"ID_A", "a", "a"}}, "twice"}};
    for (auto& [sheet, problem] : wrong) {
        replies["ours"] = Reply(sheet);
        try {
            tool.DownloadAllLocalizationBundlesOnOneClick();
            ADD_FAILURE() << problem;
        } catch (const std::exception& error) {
            EXPECT_NE(std::string(error.what()).find(problem), std::string::npos) << error.what();
        }
    }
    replies["ours"] = Reply({{"", "EN", "AR", "", ""}, {"ID_A", "a", "a"}});
    EXPECT_FALSE(tool.DownloadAllLocalizationBundlesOnOneClick());
    replies["ours"] = "answer({\"table\":";
    EXPECT_FALSE(tool.DownloadAllLocalizationBundlesOnOneClick());
    EXPECT_EQ(Read("out/sheet/DownloadedFile.json"), replies["ours"]);
    replies["names"] = Reply({{"Game", "Id"}, {"Other", "other"}, {"Third", "third"}});
    EXPECT_FALSE(tool.DownloadAllLocalizationBundlesOnOneClick());
    EXPECT_EQ(tool.thingsHappening, "Select Game Name");
    EXPECT_EQ(Read("texts/rows.txt"), "HEADER_CODE\nID_A\nID_B\n");
    EXPECT_EQ(Read("texts/ar.txt"), "ID_B = قديم\n");
}

TEST_F(SheetTest, OurOwnFilesSurviveTheWayThroughASheet) {
    const std::string real = ProjectFolder() + "/resources/texts";
    std::filesystem::copy(real, folder / "copy");
    const std::vector<TextLanguage> languages = ReadLanguages(real);
    std::vector<sheetLocalization::KeyVal> sheet{{"ID", {"ID"}}};
    std::map<std::string, size_t> places;
    for (const std::string& row : ReadRowNames(real)) {
        places[row] = sheet.size();
        sheet.push_back({row, std::vector<std::string>(languages.size() + 1)});
    }
    for (size_t i = 0; i < languages.size(); ++i) {
        sheet[0].values.push_back(languages[i].code);
        for (const TranslatedRow& text : ReadRowTexts(real + "/" + languages[i].FileName()))
            sheet[places.at(text.row)].values[i + 1] = text.text;
    }
    WriteTextFiles(sheet, folder / "copy");
    for (auto& file : std::filesystem::directory_iterator(real))
        if (file.is_regular_file())
            EXPECT_EQ(Read("copy/" + file.path().filename().string()), ReadFile(file.path())) << file.path();
}

TEST_F(SheetTest, RowNamesBecomeSource) {
    CreateLocalization(folder / "texts", folder / "source");
    EXPECT_NE(Read("source/row_ids.h").find("    HEADER_CODE,\n    ID_A,\n    ID_B,\n};"), std::string::npos);
    EXPECT_NE(Read("source/row_names.h").find("    \"HEADER_CODE\",\n    \"ID_A\","), std::string::npos);
    folder.Touch("source/row_ids.h", -100);
    const auto written = std::filesystem::last_write_time(folder / "source/row_ids.h");
    CreateLocalization(folder / "texts", folder / "source");
    EXPECT_EQ(std::filesystem::last_write_time(folder / "source/row_ids.h"), written)
        << "nothing is compiled anew";
    folder.Write("texts/rows.txt", "ID_5%\n");
    EXPECT_THROW(CreateLocalization(folder / "texts", folder / "source"), std::runtime_error);

    EXPECT_EQ(MakeValidVariableName("5 lives (new)"), "_5_lives__new_");
    EXPECT_EQ(ToLiteral("a\n\"b\"\\\x1B"
                        "1é"),
              "\"a\\n\\\"b\\\"\\\\\\0331é\"");
}

} // namespace
} // namespace orbrush
