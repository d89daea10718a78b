/*
 * Helpers for numbers, prices, countries, addresses, texts, dates, enumerations and random picks
 * are called directly and compared with tables of expected results. The number and price helpers
 * read their separators and currency placement from the NumberForms service of the running app, so
 * tests replace that service before calling. Address tests shift the device clock, and failures
 * that give back a usual value are checked through the log.
 */
#include "game/core/extensions.h"
#include "game/core/number_forms.h"
#include "game/core/random.h"
#include "game/core/string_lib.h"
#include "game/spare/core/spare_extensions.h"
#include "tests/support/game_fixture.h"

#include <map>
#include <set>

namespace orbrush {
namespace {

class Library : public GameTest {
protected:
    using Strings = ZibStringLib;
    using Ext = ZibExtensions;
};

TEST_F(Library, NumbersAreShort) {
    // Short forms begin at 10,000 with K and at 10,000,000 with M, so 1,234,567 is still 1235K.
    // Rounding can reach 1000K from below, as with 999,999. Negative numbers stay in full.
    for (auto [value, text] : std::map<int64_t, const char*>{{-1234567, "-1,234,567"},
                                                             {-123, "-123"},
                                                             {0, "0"},
                                                             {9999, "9,999"},
                                                             {10000, "10K"},
                                                             {12340, "12.34K"},
                                                             {150500, "150.5K"},
                                                             {999999, "1000K"},
                                                             {1000000, "1000K"},
                                                             {1234567, "1235K"},
                                                             {9999999, "10000K"},
                                                             {10000000, "10M"},
                                                             {12345678, "12.35M"}})
        EXPECT_EQ(Strings::getNumberString(value, true), text);
    // The forms are given as samples: "1.234,5" makes the dot group thousands and the comma start
    // the fraction. Without the second argument the number is written in full.
    app->Service<NumberForms>() = NumberForms("1.234,5", "20%", "4,99 $");
    EXPECT_EQ(Strings::getNumberString(12340, true), "12,34K");
    EXPECT_EQ(Strings::getNumberString(12345678), "12.345.678");
}

TEST_F(Library, PricesKeepTheirFormAndEnding) {
    struct Case {
        const char* price;
        float times;
        const char* result;
    };
    // The product gets the old fraction back: 4.99 times 2 is 9.98 but becomes 9.99, and 1'299.90
    // doubled is 2'599.80 but ends in .90. Prices without a fraction are just multiplied, and zero
    // times gives 0.00. A grouping mark appears when the result needs one, as in $1,999.99. Text
    // without a number is returned unchanged.
    for (const Case& c : {Case{"$4.99", 2, "$9.99"},
                          {"4.99 \u20AC", 3, "14.99 \u20AC"},
                          {"4,99 \u20AC", 2, "9,99 \u20AC"},
                          {"0.99", 3, "2.99"},
                          {"CHF 1'299.90", 2, "CHF 2'599.90"},
                          {"1.299,00\u00A0kr", 2, "2.598,00\u00A0kr"},
                          {"\u20A91,999", 2, "\u20A93,998"},
                          {"1 999 Ft", 10, "19 990 Ft"},
                          {"KWD 0.990", 2, "KWD 1.990"},
                          {"$999.99", 2, "$1,999.99"},
                          {"Free", 2, "Free"},
                          {"", 2, ""},
                          {"$4.99", 0, "$0.00"}})
        EXPECT_EQ(Strings::GetNewPrice(c.price, c.times), c.result) << c.price;
}

TEST_F(Library, PricesFollowTheLanguage) {
    struct Case {
        const char *price, *english, *french, *dutch;
    };
    // The amount is read whatever its separators, then written in the current forms. In ₩13,500
    // the comma groups thousands, so no fraction appears. In English the sign $ stands close to
    // the number, while the letters Kč get a no-break space.
    for (const Case& c : {Case{"$4.99", "$4.99", "4,99\u00A0$", "$\u00A04,99"},
                          {"1.299,00 €", "€1,299.00", "1\u00A0299,00\u00A0€", "€\u00A01.299,00"},
                          {"₩13,500", "₩13,500", "13\u00A0500\u00A0₩", "₩\u00A013.500"},
                          {"119,00 Kč", "Kč\u00A0119.00", "119,00\u00A0Kč", "Kč\u00A0119,00"},
                          {"Free", "Free", "Free", "Free"},
                          {"", "", "", ""}}) {
        // Each call replaces the service first, so the three columns do not depend on each other.
        const auto in = [&](const NumberForms& forms) {
            app->Service<NumberForms>() = forms;
            return Strings::GetOwnPrice(c.price);
        };
        EXPECT_EQ(in(NumberForms()), c.english);
        EXPECT_EQ(in(NumberForms("1 234,5", "20 %", "4,99 $")), c.french);
        EXPECT_EQ(in(NumberForms("1.234,5", "20%", "$ 4,99")), c.dutch);
    }
}

TEST_F(Library, CountriesHaveTwoCodes) {
    EXPECT_EQ(Strings::ConvertToISO2Country("deu"), "DE");
    EXPECT_EQ(Strings::ConvertToISO3Country("de"), "DEU");
    // An unknown code of two letters comes back unchanged and unlogged, whereas the single letter
    // below is also returned but leaves a log line. That is why the empty log is checked between
    // them.
    EXPECT_EQ(Strings::ConvertToISO2Country("xx"), "xx");
    EXPECT_TRUE(Strings::IsISO3CountryValid("DE") && Strings::IsISO3CountryValid("zzz"));
    EXPECT_FALSE(Strings::IsISO3CountryValid("XX") || Strings::IsISO3CountryValid("D") ||
                 Strings::IsISO3CountryValid(""));
    EXPECT_TRUE(log.lines.empty());
    EXPECT_EQ(Strings::ConvertToISO2Country("D"), "D");
    EXPECT_TRUE(log.Saw("Cannot find two country mapping for: D"));
}

TEST_F(Library, AddressesChangeWithTheDate) {
    // The clock takes a shift, not a date, so the difference to the wanted noon is passed.
    app->ShiftDeviceTime(DateTime::Of(2024, 3, 5, 12) - app->DeviceTime());
    EXPECT_EQ(Strings::RandomizeDaily("a/b.txt"), "a/b.txt?dtDay=20240305");
    // The weekly form has 00 in place of the day. An address that already ends in & gets no
    // further separator.
    EXPECT_EQ(Strings::RandomizeWeekly("a/b.txt?x=1&"), "a/b.txt?x=1&dtDay=20240300");
}

TEST_F(Library, TextsAreCutBetweenWords) {
    // Seven characters would end inside "World", so the cut goes back to the end of "Hello".
    // Length counts characters: the three umlauts take six bytes in UTF-8 and still fit into 3.
    EXPECT_EQ(Strings::Truncate("Hello World", 7), "Hello");
    EXPECT_EQ(Strings::Truncate("  Hi  ", 5), "Hi");
    EXPECT_EQ(Strings::Truncate("\u00C4\u00D6\u00DC", 3), "\u00C4\u00D6\u00DC");
}

TEST_F(Library, DurationsAndDates) {
    const TimeSpan fourDays = TimeSpan::FromDays(4);
    EXPECT_EQ(Ext::ToZibString(fourDays), "4 days");
    // From four days on whole days are named; one second less is still written in hours, which may
    // pass 24. Below one hour the hours are dropped.
    EXPECT_EQ(Ext::ToZibString(fourDays - TimeSpan::FromSeconds(1)), "95:59:59");
    EXPECT_EQ(Ext::ToZibString(TimeSpan::FromHours(1)), "01:00:00");
    EXPECT_EQ(Ext::ToZibString(TimeSpan::FromSeconds(3599)), "59:59");
    const DateTime monday = DateTime::Of(2026, 5, 4, 14, 7, 9, DateKind::Utc);
    EXPECT_EQ(Ext::ToZibString(monday), "2026-05-04T14:07:09");
    // Day 1 is Monday. Asked on a Monday for the next one, the answer is a week later and not the
    // same day.
    EXPECT_EQ(Ext::NextDay(monday, 1) - monday, TimeSpan::FromDays(7));
    EXPECT_EQ(Ext::NextDay(monday, 2) - monday, TimeSpan::FromDays(1));
    EXPECT_EQ(FormatText(Ext::EndOfDay(monday)), "2026-05-04T23:59:59.999Z");
    // Levels are padded to four digits and the minus comes on top: "0007", "-0007" and "12345"
    // joined.
    EXPECT_EQ(Ext::ToLevelString(7) + Ext::ToLevelString(-7) + Ext::ToLevelString(12345), "0007-000712345");
    EXPECT_FLOAT_EQ(SpareExtensions::FromMicro(4'990'000), 4.99f);
}

TEST_F(Library, LatinRunsTurnRound) {
    const std::string r = "\u0627"; // any letter of a text from right to left
    EXPECT_EQ(SpareExtensions::ValidateRTL(r + r + "ab" + r + " 12"), r + r + "ba" + r + " 21");
    EXPECT_EQ(SpareExtensions::ValidateRTL(r + " ab " + r), r + " ba " + r);
    // A space after the run at the end of the text turns with it, so "ab " becomes " ba". Spaces
    // in front of a run keep their place, as the next line shows.
    EXPECT_EQ(SpareExtensions::ValidateRTL(r + "ab "), r + " ba");
    EXPECT_EQ(SpareExtensions::ValidateRTL("  ab"), "  ba");
    EXPECT_EQ(SpareExtensions::ValidateRTL(""), "");
    EXPECT_EQ(Ext::ZibNormalize("\uFF04\uFF11 \uFFE5"), "$1 \u00A5");
}

TEST_F(Library, EnumerationsAndPivots) {
    // Names match whatever their case and a number in text form is taken as the value. Anything
    // else throws instead of giving a default.
    EXPECT_EQ(Ext::ToEnum<ZibPivot>("topleft"), ZibPivot::TopLeft);
    EXPECT_EQ(Ext::ToEnum<ZibPivot>("7"), ZibPivot::Middle);
    EXPECT_THROW(Ext::ToEnum<ZibPivot>("up"), std::invalid_argument);
    // The corner pivot lies outside the range from 0 to 1, and its floats are compared by
    // distance. None counts as the centre.
    EXPECT_NEAR((Ext::ToVector2(ZibPivot::TopLeft) - Vec2{-0.2f, 1.25f}).Length(), 0, 1e-6);
    EXPECT_EQ(Ext::ToVector2(ZibPivot::None), (Vec2{0.5f, 0.5f}));
}

TEST_F(Library, PicksFollowTheirChances) {
    std::map<char, int> counts;
    const std::map<char, int> weights{{'A', 3}, {'B', 1}, {'C', 0}, {'D', -2}};
    for (int i = 0; i < 4000; ++i)
        ++counts[ZibRandom::GetRandomWeightage(weights)];
    // Weights 3 and 1 give A three picks in four, so 3000 of 4000. The margin of 150 is over five
    // standard deviations. Zero and negative weights are never picked, so A and B make up the
    // total.
    EXPECT_NEAR(counts['A'], 3000, 150);
    EXPECT_EQ(counts['A'] + counts['B'], 4000);

    std::set<int> picked;
    std::vector<int> list{1, 2, 3, 4, 5};
    for (int i = 0; i < 200; ++i) {
        // The second argument limits the pick to the first two items, so 3, 4 and 5 must not turn
        // up. Two hundred rounds make a missing value practically impossible.
        picked.insert(ZibRandom::pickRandom(list, 2));
        picked.insert(ZibRandom::pickRandom(7, 8, 9));
        EXPECT_TRUE(ZibRandom::getRandomWeightageBool(100));
        EXPECT_FALSE(ZibRandom::getRandomWeightageBool(-1));
    }
    EXPECT_EQ(picked, (std::set<int>{1, 2, 7, 8, 9}));
    EXPECT_EQ(ZibRandom::pickRandom(std::vector<int>{}), 0);
    EXPECT_TRUE(log.Saw("pickRandom: passed null"));

    const std::vector<ZibBetween<int, char>> rows{{'x', 0, 5}, {'y', 5, 10}};
    // Both ends of a row count: 5 fits both rows and the first one wins. A number outside the rows
    // gives the last argument.
    EXPECT_EQ(ZibRandom::GetBetween(5, rows, 'z'), 'x');
    EXPECT_EQ(ZibRandom::GetBetween(11, rows, 'z'), 'z');

    Ext::Shuffle(list);
    EXPECT_EQ(std::set<int>(list.begin(), list.end()).size(), 5u);
}

} // namespace
} // namespace orbrush
