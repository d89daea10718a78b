#include "engine/store/preference_store.h"
#include "game/core/extensions.h"
#include "game/core/string_lib.h"
#include "game/core/update_manager.h"
#include "game/spare/ui/text/labels.h"
#include "game/spare/ui/text/language_parts.h"
#include "game/spare/ui/text/row_texts.h"
#include "game/spare/ui/text/text_group.h"
#include "game/text/row_ids.h"
#include "game/ui/layout/reading_order.h"
#include "game/ui/text/row_text.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class TextsTest : public ScreenTest {
protected:
    void Speak(const std::string& code) { TextStrings::Instance()->Initialize(code); }
    template <class T> T& AddText(const std::string& name = "Label", float width = 400) {
        Object& box = AddBox(canvas, name, 0, 0, width, 60);
        box.Add<Text>();
        return box.Add<T>();
    }
};

TEST_F(TextsTest, TheFirstStartSpeaksTheDevicesLanguage) {
    EXPECT_EQ(TextStrings::Get(rowIds::ID_PLAY), "") << "nothing before the start-up";
    const std::vector<std::pair<std::string, std::string>> devices = {{"English", "EN"},
                                                                      {"ChineseTraditional", "ZH-TW"},
                                                                      {"Chinese", "ZH-CN"},
                                                                      {"arabic", "AR"},
                                                                      {"Hungarian", "EN"}};
    for (auto& [device, code] : devices) {
        app->plainStore->DeleteAll();
        language = device;
        Restart();
        EXPECT_EQ(TextStrings::Instance()->LanguageCode, code) << device;
        EXPECT_EQ(app->plainStore->GetText("LanguageCode"), code) << device;
    }
    TextStrings::Instance()->Initialize("DE");
    Restart();
    EXPECT_EQ(TextStrings::Instance()->LanguageCode, "DE") << "the player's choice stays";
}

TEST_F(TextsTest, AChoiceReachesEverybodyAndAWrongOneNobody) {
    TextStrings& strings = *TextStrings::Instance();
    int changes = 0;
    TextStrings::LanguageChanged.Add([&] { ++changes; });
    Speak("JA");
    EXPECT_TRUE(strings.IsCJK() && strings.IsUnicode() && !TextStrings::IsRTL());
    EXPECT_EQ(strings.LanguageValue, "日本語");
    Speak("AR");
    EXPECT_TRUE(!strings.IsCJK() && strings.IsUnicode() && TextStrings::IsRTL());
    log.lines.clear();
    for (const char* wrong : {"ZH", "", "ar"})
        Speak(wrong);
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(strings.LanguageCode, "AR");
    ASSERT_EQ(log.lines.size(), 3u);
    EXPECT_NE(log.lines[0].find("System = English, User Requested = ZH, Game Language = AR, IsUnicode=True"),
              std::string::npos);
}

TEST_F(TextsTest, PlacesAreFilled) {
    TextStrings::Instance();
    EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_ADDED_GOLD, 50), "Added 50 Coins");
    EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_WELCOME_PACK_LIVES, "{1}", "8"),
              "Total Lives Increases from {1} to 8")
        << "what is filled in is not filled again";
    EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_PLAY, 1), "Play");
    EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_REMOVE_ADS, 1), "{This purchase will remove ads}");
    Speak("TR");
    EXPECT_EQ(TextStrings::Get("no row"), "TR");
    EXPECT_EQ(TextStrings::Get("ID_YES"), "Evet");
}

TEST_F(TextsTest, RowsFollowTheLanguage) {
    TextStrings::Instance();
    RowText& row = AddText<RowText>();
    row.rowId = rowIds::ID_PLAY;
    row.append = "!";
    FmtRowText& filled = AddText<FmtRowText>();
    filled.rowId = rowIds::ID_ADDED_GOLD;
    filled.param = "7";
    MultiTagRowText& both = AddText<MultiTagRowText>();
    both.rowIds = {rowIds::ID_YES, rowIds::ID_NO};
    both.addNewLine = both.semiColon = true;
    CurrentLanguage& name = AddText<CurrentLanguage>();
    Speak("DE");
    EXPECT_EQ(row.Get(), "Spielen!");
    EXPECT_EQ(filled.Get(), "+7 Münzen");
    EXPECT_EQ(both.Get(), "Ja\n: Nein");
    EXPECT_EQ(name.Get(), "Deutsch");
    EXPECT_FALSE(row.GetRTL());
    Speak("AR");
    EXPECT_TRUE(row.GetRTL());
}

TEST_F(TextsTest, NumbersAreWrittenAsTheLanguageDoes) {
    TextStrings::Instance();
    struct Case {
        const char *language, *added, *percent, *days;
    };
    for (const Case& c : {Case{"EN", "Added 12,500 Coins", "20%", "5 days"},
                          {"DE", "+12.500 Münzen", "20\u00A0%", "5 Tage"},
                          {"RU", "+12\u00A0500 монет", "20%", "5 дней"},
                          {"TR", "+12.500 Altın", "%20", "5 gün"},
                          {"JA", "コイン +12,500", "20%", "5日"}}) {
        Speak(c.language);
        EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_ADDED_GOLD, 12500), c.added);
        EXPECT_EQ(ZibStringLib::GetPercentString(20), c.percent);
        EXPECT_EQ(ZibExtensions::ToZibString(TimeSpan::FromDays(5)), c.days);
    }
    const auto years = [&](const std::string& code) {
        Speak(code);
        std::string words;
        for (int count : {2, 5, 11, 21, 22, 100, 112})
            words += TextStrings::GetCounted(rowIds::ID_YEARS, count) + " ";
        return words;
    };
    EXPECT_EQ(years("RU"), "года лет лет год года лет лет ");
    EXPECT_EQ(years("CS"), "roky let let let let let let ");
    EXPECT_EQ(years("AR"), "سنة سنوات سنة سنة سنة سنة سنة ");
    EXPECT_EQ(years("FR"), "ans ans ans ans ans ans ans ");
    for (const auto& [language, one, more] : {std::tuple{"EN", "1 Coin", "21 Coins"},
                                              {"FI", "1 kolikko", "21 kolikkoa"},
                                              {"SV", "1 mynt", "21 mynt"},
                                              {"TR", "1 Altın", "21 Altın"}}) {
        Speak(language);
        EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_COINS, 1), one);
        EXPECT_EQ(TextStrings::GetFmt(rowIds::ID_COINS, 21), more);
    }
}

TEST_F(TextsTest, PartsStandInReadingOrder) {
    TextStrings::Instance();
    Speak("AR");
    Object& row = AddBox(canvas, "Row", 100, 0, 400, 60);
    Object& picture = AddBox(row, "Picture", 10, 0, 50, 50);
    Object& label = AddBox(row, "Label", 70, 0, 300, 50);
    label.Add<Text>().wrap = false;
    label.Get<Text>()->align = TextAlign::Left;
    row.Add<ReadingOrder>();
    Step();
    const auto left = [](const Object& object) { return object.ToWorld(object.LocalRect().Min()).x; };
    const float edge = left(row), unit = (left(picture) - edge) / 340;
    EXPECT_NEAR(left(label), edge + 30 * unit, 0.01f);
    EXPECT_EQ(label.Get<Text>()->align, TextAlign::Right);
    const Ref<Object> copy = row.Copy(&canvas);
    Speak("EN");
    for (const Object* each : {&row, copy.Get()}) {
        EXPECT_NEAR(left(*each->Find("Picture")), left(*each) + 10 * unit, 0.01f);
        EXPECT_EQ(each->Find("Label")->Get<Text>()->align, TextAlign::Left);
    }
}

TEST_F(TextsTest, AWayWithItsMilestonesRunsToTheLeft) {
    TextStrings::Instance();
    Object& way = AddBox(canvas, "Way", 100, 0, 400, 60);
    Object& milestone = AddBox(way, "Milestone", 10, 0, 50, 50);
    way.Add<ReadingOrder>().turnsPicture = true;
    const auto centre = [](const Object& object) { return object.ToWorld(object.LocalRect().Center()).x; };
    EXPECT_LT(centre(milestone), centre(way));
    Speak("AR");
    EXPECT_GT(centre(milestone), centre(way)) << "the first one is at the right";
    const float first = centre(milestone);
    milestone.SetAnchoredPosition(milestone.AnchoredPosition() + Vec2(100, 0)); // as code places the next one
    EXPECT_LT(centre(milestone), first);
}

TEST_F(TextsTest, SomeThingsAreForEnglishOnly) {
    TextStrings::Instance();
    Object& english = canvas.AddChild("English");
    english.Add<EnglishOnly>();
    Object& others = canvas.AddChild("Others");
    others.Add<NonEnglishOnly>();
    EXPECT_TRUE(english.IsActive() && !others.IsActive());
    Speak("FI");
    EXPECT_TRUE(!english.IsActive() && others.IsActive());
    Speak("EN");
    EXPECT_TRUE(english.IsActive() && !others.IsActive());
}

TEST_F(TextsTest, AGroupSharesTheSizeThatFitsAll) {
    ZibUpdateManager::Instance();
    std::vector<ZibText*> group;
    for (const char* text : {"Short", "A much longer label than that", ""}) {
        ZibText& label = AddText<ZibText>(text, 300);
        label.Set(text);
        label.SetFontSize(60);
        label.GetObject().Get<Text>()->wrap = false;
        label.GetObject().Add<TextGroup>();
        group.push_back(&label);
    }
    Step(4);
    const float size = group[0]->GetObject().Get<Text>()->size;
    EXPECT_LT(size, 30);
    EXPECT_GT(size, 10);
    for (ZibText* label : group) {
        EXPECT_EQ(label->GetObject().Get<Text>()->size, size);
        EXPECT_FALSE(label->GetBestFit());
    }
    group[1]->Set("Short");
    Step(4);
    EXPECT_GT(group[2]->GetObject().Get<Text>()->size, 40) << "they grow again";
}

TEST_F(TextsTest, RowsAreTypedAndWipedOutInTurn) {
    Speak("TH");
    Object& box = AddBox(canvas, "Typed", 0, 0, 600, 60);
    box.SetActive(false);
    box.Add<Text>();
    AnimateRowTexts& typed = box.Add<AnimateRowTexts>();
    typed.rowIds = {rowIds::ID_HOW_TO_PLAY_HELP_1, rowIds::ID_YES};
    box.SetActive(true);
    const std::string whole = TextStrings::Get(rowIds::ID_HOW_TO_PLAY_HELP_1);
    StepSeconds(1.25); // half of it
    EXPECT_TRUE(whole.starts_with(typed.Get()));
    EXPECT_GT(typed.Get().size(), whole.size() / 3);
    EXPECT_LT(typed.Get().size(), whole.size() * 2 / 3);
    StepSeconds(1.1);
    EXPECT_EQ(typed.Get(), whole);
    StepSeconds(2.5 + 0.5 + 1.2);
    EXPECT_EQ(typed.Get(), TextStrings::Get(rowIds::ID_YES));
    box.SetActive(false);
    StepSeconds(4);
    EXPECT_EQ(typed.Get(), TextStrings::Get(rowIds::ID_YES)) << "it rests while it is hidden";
}

TEST_F(TextsTest, LongNamesAreCut) {
    TruncateName& name = AddText<TruncateName>();
    name.SetText("Maximilian the Great");
    EXPECT_EQ(name.Get(), ZibStringLib::Truncate("Maximilian the Great", 8));
    EXPECT_LE(name.Get().size(), 9u);
}

} // namespace
} // namespace orbrush
