#include "engine/text/text.h"

#include "engine/text/layout.h"
#include "engine/text/numbers.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace orbrush {
namespace {

struct Sample {
    const char* language;
    const char* title;
    const char* body;
};

const Sample SAMPLES[] = {
    {"EN", "Level 37: Play!", "Tap the bubbles of one colour & win 250 coins!"},
    {"FR", "Niveau 37 : Jouer !", "Touchez les bulles, où ça brûle : cœur, naïf, « ÉÀÇÊ »."},
    {"DE", "Größe 37: Spielen!", "Tippe auf drei Blasen. „Übung“, ÄÖÜß"},
    {"IT", "Livello 37: Gioca!", "Tocca le bolle: è così, perché, più, città"},
    {"ES", "¡Nivel 37! ¿Jugar?", "¡Toca las burbujas! Mañana, corazón, pingüino"},
    {"PT", "Nível 37: Jogar!", "Toque nas bolhas. Coração, não, três, às"},
    {"RU", "Уровень 37: Играть!", "Нажми на три шарика, чтобы они лопнули. Ёжик, съёмка, Щука"},
    {"VI", "Cấp độ 37: Chơi!", "Chạm vào bong bóng để làm nổ. Người, đường, Ự, Ỵ, 250 ₫"},
    {"IN", "Level 37: Main!", "Ketuk gelembung berwarna sama untuk meletuskannya"},
    {"AR", "المستوى 37: العب!", "اضغط على ثلاث فقاعات من نفس اللون (250 عملة)، هل تريد؟"},
    {"TH", "ระดับ 37: เล่นเลย!", "แตะลูกบอลสีเดียวกันสามลูก น้ำผึ้ง ที่นี่ ปั๊ม ผู้เล่น"},
    {"CS", "Úroveň 37: Hrát!", "Příliš žluťoučký kůň úpěl ďábelské ódy. Ťukni!"},
    {"ZH-TW", "第37關：開始遊戲！", "點擊三個相同顏色的泡泡來消除它們，贏得寶石！"},
    {"ZH-CN", "第37关：开始游戏！", "点击三个相同颜色的泡泡来消除它们，赢得宝石！"},
    {"KO", "레벨 37: 플레이!", "같은 색 방울 세 개를 눌러 터뜨리고 동전을 얻으세요!"},
    {"JA", "レベル37：遊ぶ！", "同じ色の泡を三つタップして消そう。宝石がもらえる！"},
    {"TR", "Seviye 37: Oyna!", "Aynı renkli balonlara dokun. İğne, ışık, şeker, çağ"},
    {"NL", "Niveau 37: Spelen!", "Tik op de bubbels: één, coördinatie, ’s avonds"},
    {"DA", "Bane 37: Spil!", "Tryk på boblerne: blåbær, grød, Ærø, Århus"},
    {"SV", "Nivå 37: Spela!", "Tryck på bubblorna: gå, här, öl, Åsa"},
    {"NO", "Nivå 37: Spill!", "Trykk på boblene: blåbærsyltetøy, Ørn"},
    {"FI", "Taso 37: Pelaa!", "Napauta kuplia: äiti, öljyä, Åbo"},
};

TextStyle Plain() {
    TextStyle style;
    style.font = "body";
    return style;
}

int Ink(const TextPicture& picture) {
    return std::ranges::count_if(picture.pixels, [](std::uint32_t pixel) { return pixel >> 24 > 127; });
}

TEST(Text, EveryLanguageHasAllItsLetters) {
    for (const Sample& sample : SAMPLES) {
        SCOPED_TRACE(sample.language);
        TextStyle title, body = Plain();
        title.language = body.language = sample.language;
        title.rightToLeft = body.rightToLeft = title.language == "AR";
        title.outline = 0.1f;
        title.outlineColor = {0.1f, 0.2f, 0.45f, 1};
        title.width = 400;
        body.width = 580;
        title.height = body.height = 64;
        body.size = 22;
        title.fittedSize = BestFitSize(sample.title, title, 10, 44);
        EXPECT_EQ(MeasureText(sample.title, title).missingLetters, 0);
        EXPECT_EQ(MeasureText(sample.body, body).missingLetters, 0);
        EXPECT_GT(Ink(DrawText(sample.title, title)), 2000);
        EXPECT_GT(Ink(DrawText(sample.body, body)), 1000);
    }
}

TEST(Text, TagsAreReadAndBrokenOnesShown) {
    MarkedText text = ReadMarkup("a<br><color=#FF0000>b<size=60>c</size></color><b>d</b>");
    EXPECT_EQ(text.text, "a\nbcd");
    ASSERT_EQ(text.stretches.size(), 3u);
    EXPECT_EQ(text.stretches[0].look.color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(text.stretches[1].look.color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(text.stretches[1].look.size, 60);
    EXPECT_EQ(text.stretches[2].begin, 4u);
    EXPECT_TRUE(text.stretches[2].look.bold);

    for (const char* plain : {"a < b & c > d", "<", "<>", "<oops>x</oops>", "<color=red>x", "<color=#12345>x",
                              "<size=>x", "<size=-4>x", "<size=nan>x", "</b>", "<b", "I <3 you"})
        EXPECT_EQ(ReadMarkup(plain).text, plain);

    TextStyle typed = Plain();
    typed.markup = false;
    EXPECT_GT(MeasureText("<b>x</b>", typed).width, MeasureText("<b>x</b>", Plain()).width * 2);
}

TEST(Text, BreaksLinesBetweenWordsAndAtTags) {
    TextStyle style = Plain();
    EXPECT_EQ(MeasureText("one<br>two\nthree", style).lines, 3);
    EXPECT_EQ(MeasureText("one two three four five", style).lines, 1);
    style.width = 200;
    TextMetrics wrapped = MeasureText("one two three four five", style);
    EXPECT_GT(wrapped.lines, 1);
    EXPECT_LE(wrapped.width, 200);
    EXPECT_GT(MeasureText("แตะลูกบอลสีเดียวกันสามลูกเพื่อทำให้แตก", style).lines, 1); // Thai writes no spaces
    style.wrap = false;
    EXPECT_EQ(MeasureText("one two three four five", style).lines, 1);
}

TEST(Text, CentredLinesAreEvenAndNoMoreThanOthers) {
    for (const Sample& sample : SAMPLES)
        for (const float share : {0.9f, 0.45f}) { // of the text, in a line
            SCOPED_TRACE(sample.language);
            TextStyle style = Plain();
            style.language = sample.language;
            style.rightToLeft = style.language == "AR";
            const float width = MeasureText(sample.body, style).width * share;
            const auto layOut = [&](TextAlign align) {
                style.align = align;
                return LayOut(ReadMarkup(sample.body), style, width, 0);
            };
            const TextLayout usual = layOut(TextAlign::Right), even = layOut(TextAlign::Centre);
            EXPECT_EQ(even.lines.size(), usual.lines.size());
            EXPECT_LE(even.metrics.width, width);
            const auto narrowest = [](const TextLayout& layout) {
                return std::ranges::min(layout.lines, {}, &TextLine::width).width;
            };
            EXPECT_GE(narrowest(even), narrowest(usual));
            if (even.lines.size() == 2) // else a long word may leave a short one to itself
                EXPECT_GT(narrowest(even), even.metrics.width * 0.4f);
        }
}

TEST(Text, AWordThatJustFitsIsNotBroken) {
    TextStyle style;
    for (const char* word : {"Джекпот", "Jackpot", "Größenwahn"}) {
        style.width = 0;
        style.width = MeasureText(word, style).width + 0.1f;
        EXPECT_EQ(MeasureText(word, style).lines, 1) << word;
    }
}

TEST(Text, WordsOfTheFarEastStayWholeWhereTheyCan) {
    const struct {
        const char *language, *text, *widestLine;
        float room; // sizes
    } cases[] = {
        {"KO", "해지할 때까지 매주 자동으로 갱신돼요", "해지할 때까지 매주", 9.5f},
        {"JA", "毎日コンティニュー無料", "コンティニュー", 8.5f},
        {"JA", "週にたったの9個。いつでも解約できます。", "週にたったの9個。", 10.5f},
        {"ZH-CN", "继续赚星星，守住领先。", "继续赚星星，", 9.5f},
        {"ZH-CN", "赢星星，冲联赛，把奖励带回家。", "赢星星，冲联赛，", 9.5f},
        {"ZH-CN", "最后机会！趁金币消失前砸开存钱罐吧。", "最后机会！趁金币消失前砸开", 16.5f},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.text);
        TextStyle style = Plain();
        style.language = each.language;
        style.align = TextAlign::Left; // centred ones are evened out, too
        const float wanted = MeasureText(each.widestLine, style).width;
        style.width = each.room * style.size;
        EXPECT_NEAR(MeasureText(each.text, style).width, wanted, style.size * 0.1f);
        style.width = 2.5f * style.size; // no room for a whole phrase
        EXPECT_LE(MeasureText(each.text, style).width, style.width);
    }
}

TEST(Text, BestFitIsTheLargestSizeThatFits) {
    for (const Sample& sample : SAMPLES) {
        SCOPED_TRACE(sample.language);
        TextStyle style = Plain();
        style.language = sample.language;
        style.width = 260;
        style.height = 90;
        for (bool wrap : {true, false}) {
            style.wrap = wrap;
            style.fittedSize = BestFitSize(sample.body, style, 6, 100);
            TextMetrics fitted = MeasureText(sample.body, style);
            EXPECT_LE(fitted.width, style.width + 0.5f);
            EXPECT_LE(fitted.height, style.height + 0.5f);
            style.fittedSize += 1;
            TextMetrics larger = MeasureText(sample.body, style);
            bool breaksWord = wrap && style.fittedSize > 30; // a long word alone may set the limit
            EXPECT_TRUE(larger.width > style.width || larger.height > style.height || breaksWord);
        }
    }
    TextStyle small = Plain();
    small.width = 10;
    EXPECT_EQ(BestFitSize("Unbreakable", small, 12, 40), 12);
    small.width = 4000;
    EXPECT_EQ(BestFitSize("Unbreakable", small, 12, 40), 40);
}

TEST(Text, FittingShrinksEverythingAlike) {
    TextStyle style = Plain();
    const char* text = "<size=80>Big</size> and small";
    TextMetrics whole = MeasureText(text, style);
    style.fittedSize = style.size / 2;
    EXPECT_NEAR(MeasureText(text, style).width, whole.width / 2, 0.1f);
}

// Where the letters of each run stand, from left to right.
std::vector<int> OrderOf(const std::string& text, bool rightToLeft) {
    TextStyle style = Plain();
    style.rightToLeft = rightToLeft;
    TextLayout layout = LayOut({text, {}}, style, 0, 0);
    std::vector<int> order;
    PangoLayoutLine* line = pango_layout_get_line_readonly(layout.pango.get(), 0);
    for (std::size_t i = 0; i < text.size(); i += g_utf8_next_char(&text[i]) - &text[i]) {
        int x = 0;
        pango_layout_line_index_to_x(line, static_cast<int>(i), FALSE, &x);
        order.push_back(x);
    }
    return order;
}

TEST(Text, ArabicRunsFromTheRightAndNumbersFromTheLeft) {
    std::vector<int> x = OrderOf("لون 25!", true);
    ASSERT_EQ(x.size(), 7u);
    EXPECT_GT(x[0], x[1]);
    EXPECT_GT(x[2], x[4]); // the number is left of the word
    EXPECT_LT(x[4], x[5]); // and reads 25, not 52
    EXPECT_GE(x[4], x[6]); // the mark ends the sentence, so it is leftmost
    std::vector<int> english = OrderOf("On 25!", false);
    EXPECT_TRUE(std::ranges::is_sorted(english));
}

TEST(Text, ArabicNumbersKeepTheirSigns) {
    const auto held = [](const char* text) {
        std::string shown = HoldNumbersTogether(ReadMarkup(text)).text;
        for (auto [mark, sign] : {std::pair("\u2066", '['), std::pair("\u2069", ']')})
            for (size_t at = 0; (at = shown.find(mark)) != shown.npos;)
                shown.replace(at, 3, 1, sign);
        return shown;
    };
    EXPECT_EQ(held("أ +5% 29:48!"), "أ [+5%] [29:48]!");
    EXPECT_EQ(held("(0/25) -3, 1,250. $4.99 12K"), "([0/25]) [-3], [1,250]. [$4.99] [12K]");
    EXPECT_EQ(held("خذ x1½"), "خذ [x1½]");
    EXPECT_EQ(held("x10 kim2@example.org + - "), "x10 kim2@example.org + - ")
        << "these have a direction already";
    for (const char* name : {"Маша2010", "2010Маша", "Zoe\u03012010", "小明7"})
        EXPECT_EQ(held(name), name);
    EXPECT_EQ(held("الـ5 שלום7"), "الـ[5] שלום[7]");

    const MarkedText marked = HoldNumbersTogether(ReadMarkup("أ 5 <b>+7 ب</b> 8"));
    ASSERT_EQ(marked.stretches.size(), 1u);
    const MarkedText::Stretch& bold = marked.stretches[0];
    EXPECT_EQ(marked.text.substr(bold.begin, bold.end - bold.begin), "\u2066+7\u2069 ب");

    std::vector<int> x = OrderOf(HoldNumbersTogether(ReadMarkup("لون +5%")).text, true);
    EXPECT_LT(x[5], x[6]); // + before 5
    EXPECT_LT(x[6], x[7]); // before %
    EXPECT_LT(x[7], x[0]);
}

TEST(Text, SpacingWidensAllButJoinedLetters) {
    TextStyle wide = Plain();
    wide.characterSpacing = 0.5f;
    wide.lineSpacing = 1;
    TextMetrics plain = MeasureText("abcde<br>f", Plain()), spaced = MeasureText("abcde<br>f", wide);
    EXPECT_NEAR(spaced.width - plain.width, 5 * 0.5f * wide.size, wide.size);
    EXPECT_NEAR(spaced.height - plain.height, 2 * wide.size, 0.1f);
    EXPECT_FLOAT_EQ(MeasureText("العب", wide).width, MeasureText("العب", Plain()).width);
}

TEST(Text, TooLongTextsEndAsTheirStyleSays) {
    TextStyle style = Plain();
    style.width = 200;
    style.height = 110;
    style.overflow = TextOverflow::Ellipsis;
    const char* text = "A text that goes on and on until nobody cares to read it any more";
    TextMetrics shortened = MeasureText(text, style);
    EXPECT_TRUE(shortened.shortened);
    EXPECT_LE(shortened.height, style.height);
    EXPECT_FALSE(MeasureText("Short", style).shortened);

    style.overflow = TextOverflow::Clip;
    TextPicture clipped = DrawText(text, style, 2);
    EXPECT_LE(clipped.height, 220);
    EXPECT_LE(clipped.width, 400);
    EXPECT_GE(clipped.y, 0);
}

TEST(Text, OutlineLiesBelowAllLetters) {
    TextStyle style;
    style.fill = Color{1, 0, 0, 1};
    TextPicture plain = DrawText("WAVE", style);
    style.outline = 0.15f;
    style.outlineColor = {0, 0, 1, 1};
    TextPicture outlined = DrawText("WAVE", style);
    auto red = [](const TextPicture& picture) { return std::ranges::count(picture.pixels, 0xFFFF0000u); };
    EXPECT_GT(red(plain), 500);
    EXPECT_EQ(red(plain), red(outlined));
    EXPECT_GT(Ink(outlined), Ink(plain) * 1.4);
    EXPECT_LT(outlined.x, plain.x);
}

TEST(Text, GradientRunsDownEachLine) {
    TextStyle style;
    style.fill = {Color{1, 0, 0, 1}, Color{0, 0, 1, 1}};
    TextPicture picture = DrawText("HHH<br>HHH", style);
    std::vector<int> reds; // of each row that has solid letters
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (std::uint32_t pixel = picture.pixels[y * picture.width + x]; pixel >> 24 == 255) {
                reds.push_back(pixel >> 16 & 0xFF);
                break;
            }
    ASSERT_GT(reds.size(), 30u);
    EXPECT_GT(reds.front(), 200);
    EXPECT_LT(reds.back(), 60);
    EXPECT_LT(reds[reds.size() / 2 - 2], 80);
    EXPECT_GT(reds[reds.size() / 2 + 2], 180);
}

TEST(Text, DrawsWhateverItIsGiven) {
    TextStyle style;
    EXPECT_EQ(DrawText("", style).width, 0);
    EXPECT_EQ(DrawText("  ", style).width, 0);
    EXPECT_GT(MeasureText("", style).height, 0);
    EXPECT_GT(DrawText("\xFF\xC3 broken \xE0", style).width, 0);
    EXPECT_GT(DrawText(std::string(5000, 'W'), style).width, 0);
    style.font = "nosuchfont";
    EXPECT_EQ(Ink(DrawText("Play", style)), Ink(DrawText("Play", TextStyle())));
    style.size = 0;
    EXPECT_EQ(DrawText("Play", style).width, 0);
}

} // namespace
} // namespace orbrush
