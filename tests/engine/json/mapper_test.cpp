#include "engine/base/date_time.h"
#include "engine/json/mapper.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

enum class Fruit { APPLE = 1, PEAR = 5 };
EnumNames NamesOf(Fruit) {
    return {{"APPLE", 1}, {"PEAR", 5}};
}

struct Basket {
    Fruit Best = Fruit::PEAR;
    std::optional<std::string> Owner;
    std::map<Fruit, int> Counts;
    std::map<int, std::string> Labels;
    std::vector<Basket> Smaller;
    static void Describe(Members& m) {
        m.Add("Best", &Basket::Best);
        m.Add("Owner", &Basket::Owner);
        m.Add("Counts", &Basket::Counts);
        m.Add("Labels", &Basket::Labels).LeaveOutWhenEmpty();
        m.Add("Smaller", &Basket::Smaller).LeaveOutWhenEmpty();
    }
};

struct Save {
    int A = 1;
    float Speed = 0.1f;
    double Far = 3;
    bool On = false;
    std::string Text = "a\"\n\xC3\xA4";
    DateTime Since = DateTime::Of(2026, 5, 4, 10, 0, 0, DateKind::Utc);
    Basket Inner;
    int GetTwice() const { return A * 2; }
    static void Describe(Members& m) {
        m.Add("A", &Save::A);
        m.Add("Speed", &Save::Speed);
        m.Add("Far", &Save::Far);
        m.Add("On", &Save::On);
        m.Add("Text", &Save::Text);
        m.Add("Since", &Save::Since);
        m.Add("Inner", &Save::Inner);
        m.Computed("Twice", &Save::GetTwice);
    }
};

TEST(JsonMapper, WritesTheFormThatSavesRelyOnAndReadsItBack) {
    Save save;
    save.Inner.Counts[Fruit::APPLE] = 2;
    save.Inner.Labels[7] = "seven";
    save.Inner.Smaller.emplace_back().Owner = "Ada";
    const std::string text = ToJsonText(save);
    EXPECT_EQ(
        text,
        "{\"A\":1,\"Speed\":0.1,\"Far\":3.0,\"On\":false,\"Text\":\"a\\\"\\n\xC3\xA4\","
        "\"Since\":\"2026-05-04T10:00:00Z\",\"Inner\":{\"Best\":5,\"Owner\":null,\"Counts\":{\"APPLE\":2},"
        "\"Labels\":{\"7\":\"seven\"},\"Smaller\":[{\"Best\":5,\"Owner\":\"Ada\",\"Counts\":{}}]},\"Twice\":"
        "2}");
    EXPECT_EQ(ToJsonText(FromJsonText<Save>(text)), text);
    EXPECT_EQ(ToJsonText(save.Inner.Smaller[0], {.indented = true, .leaveOutNulls = true}),
              "{\n  \"Best\": 5,\n  \"Owner\": \"Ada\",\n  \"Counts\": {}\n}");
    EXPECT_EQ(ToJsonText(Basket{}, {.leaveOutNulls = true}), "{\"Best\":5,\"Counts\":{}}");
}

TEST(JsonMapper, KeepsWhatTheTextDoesNotNameAndMatchesLooselyByCase) {
    Save save = FromJsonText<Save>(
        R"({"a": 4, "unknown": [1], "far": 2, "speed": "1.5", "Inner": {"Best": "APPLE"}})");
    EXPECT_EQ(save.A, 4);
    EXPECT_EQ(save.Speed, 1.5f);
    EXPECT_EQ(save.Far, 2);
    EXPECT_EQ(save.Inner.Best, Fruit::APPLE);
    EXPECT_FALSE(save.On);
}

TEST(JsonMapper, TellsWrongShapesFromWrongTexts) {
    for (const char* text : {R"({"Inner": [1]})", R"({"A": null})", R"({"Inner": {"Counts": 5}})"})
        EXPECT_THROW(FromJsonText<Save>(text), JsonShapeError) << text;
    for (const char* text : {"", "{", "{\"A\":}", R"({"A": "x"})", R"({"A": 1.5})", R"({"A": 99999999999})",
                             "[1] 2", R"({"Inner": {"Labels": {"x": "y"}}})"})
        EXPECT_THROW(FromJsonText<Save>(text), JsonError) << text;
    Save save;
    ReadJson(Json::Parse(R"({"Inner": [1], "A": 2})"), TypeOf<Save>(), &save, PassOver::WrongShapes);
    EXPECT_EQ(save.A, 2);
    EXPECT_EQ(save.Inner.Best, Fruit::PEAR);
    ReadJson(Json::Parse(R"({"Inner": {"Owner": [1]}})"), TypeOf<Save>(), &save, PassOver::Unreadable);
    EXPECT_EQ(save.Inner.Owner, std::nullopt);
}

TEST(JsonMapper, NumbersAndDatesHaveOneForm) {
    const std::pair<double, const char*> numbers[] = {{1e15, "1E+15"}, {123456789012345, "123456789012345.0"},
                                                      {1e-6, "1E-06"}, {0.00012, "0.00012"},
                                                      {-0.5, "-0.5"},  {1.0 / 3, "0.3333333333333333"}};
    for (auto& [number, text] : numbers)
        EXPECT_EQ(FormatJsonNumber(number), text);
    DateTime date;
    std::string problem;
    for (const char* text :
         {"2026-05-04T10:00:00.1234567Z", "0001-01-01T00:00:00", "2024-02-29T23:59:59.5"}) {
        ASSERT_TRUE(ParseText(date, text, problem)) << problem;
        EXPECT_EQ(FormatText(date), text);
    }
    for (const char* text : {"2026-02-30", "2026-05-04T25:00:00", "soon", "2026-05-04T10:00:00Zx"})
        EXPECT_FALSE(ParseText(date, text, problem)) << text;
    ASSERT_TRUE(ParseText(date, "2026-05-04T10:00:00+02:00", problem));
    EXPECT_EQ(FormatText(date.ToUtc()), "2026-05-04T08:00:00Z");
    EXPECT_EQ(DateTime::Of(2024, 1, 1).ticks, 638396640000000000);
    EXPECT_EQ(DateTime::Of(2026, 12, 25).DayOfWeek(), 5);
}

} // namespace
} // namespace orbrush
