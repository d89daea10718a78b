#include "game/spare/ui/text/row_to_string.h"
#include "game/text/localization.h"
#include "game/text/row_ids.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

TEST(LocalizationRowTest, ColumnsAreFoundByExactCodeOrIndex) {
    std::array<std::string_view, LocalizationRow::Length> texts;
    texts.fill("\xE3\x80\x80 inner  blanks \n");
    texts[12] = "傳統";
    const LocalizationRow row(texts);
    EXPECT_EQ(row[21], "inner  blanks");
    EXPECT_EQ(row.GetStringData("ZH-TW"), "傳統");
    for (std::string_view wrong : {"ZH_TW", "zh-tw", "", "ZH"})
        EXPECT_EQ(row.GetStringData(wrong), "") << wrong;
    EXPECT_EQ(row[22], "");
    EXPECT_EQ(row[-1], "");
    EXPECT_TRUE(ToString(row).starts_with("{EN : inner  blanks} {FR : "));
    EXPECT_TRUE(ToString(row).ends_with("} "));
}

class LocalizationTest : public GameTest {};

TEST_F(LocalizationTest, EveryRowStandsAtItsId) {
    const Localization& table = Localization::Instance();
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
    ASSERT_EQ(table.Rows.size(), table.rowNames.size());
    EXPECT_EQ(table.rowNames[1219], "ID_GRAB_NOW")
        << "saves and peers know rows by their numbers: add new ones below";
    EXPECT_EQ(table.GetRow(rowIds::ID_GRAB_NOW), table.GetRow("ID_GRAB_NOW"));
    EXPECT_EQ(table.GetRow("id_play"), nullptr);
    EXPECT_EQ(table.GetRow(rowIds(table.Rows.size())), nullptr);
    for (std::string_view code : LANGUAGE_CODES)
        EXPECT_EQ(table.GetRow(rowIds::HEADER_CODE)->GetStringData(code), code);
    EXPECT_EQ(table.GetRow(rowIds::ID_REMOVE_ADS)->GetStringData("EN"), "{This purchase will remove ads}");
    EXPECT_EQ(table.GetRow(rowIds::ID_PLAY)->GetStringData("DE"), "Spielen");
}

TEST_F(LocalizationTest, EnglishStandsInForAMissingTranslation) {
    const TemporaryFolder folder;
    std::filesystem::copy(resources + "/texts", folder / "texts");
    folder.Write("texts/de.txt", "ID_YES = Ja\n");
    resources = folder.Path();
    Restart();
    const Localization& table = Localization::Instance();
    EXPECT_EQ(table.GetRow(rowIds::ID_YES)->GetStringData("DE"), "Ja");
    EXPECT_EQ(table.GetRow(rowIds::ID_PLAY)->GetStringData("DE"), "Play");
}

} // namespace
} // namespace orbrush
