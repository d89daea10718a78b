#include "engine/json/outside.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

std::string ProblemOf(const std::string& text) {
    try {
        Json::Parse(text);
        return "none";
    } catch (const JsonError& error) {
        return error.what();
    }
}

std::string Lists(int depth) {
    return std::string(size_t(depth), '[') + std::string(size_t(depth), ']');
}

} // namespace

TEST(JsonText, TellsWhereItIsWrong) {
    for (const auto& [text, place] : {std::pair("{\n  \"a\": 1\n  \"b\": 2\n}", "(line 3, column 5)"),
                                      {"[1,\n2,]", "(line 2, column 3)"},
                                      {"{\"a\":", "(line 1, column 5)"},
                                      {"[1]\n x", "(line 2, column 2)"}})
        EXPECT_NE(ProblemOf(text).find(place), std::string::npos) << text << ": " << ProblemOf(text);
    EXPECT_EQ(ProblemOf("{\"password\": \"secret\" \"more\"}").find("more"), std::string::npos);
}

TEST(JsonText, OfOthersMayDoLess) {
    EXPECT_TRUE(Json::Parse(R"({"a": null})").Find("a"));
    EXPECT_FALSE(ParseOutsideJson(R"({"a": null})").Find("a"));
    EXPECT_EQ(ParseOutsideJson("[null]").list.size(), 1u);
    EXPECT_NO_THROW(Json::Parse(Lists(200)));
    EXPECT_THROW(Json::Parse(Lists(201)), JsonError);
    EXPECT_NO_THROW(ParseOutsideJson(Lists(20)));
    EXPECT_THROW(ParseOutsideJson(Lists(21)), JsonError);
}

TEST(JsonText, OfOthersHoldsNoMoreThanAnyReply) {
    const auto list = [](size_t count, const std::string& value) {
        std::string text = "[" + value;
        while (--count > 0)
            text += "," + value;
        return text + "]";
    };
    const std::string score = R"({"LevelId":50000,"UserId":"Ada","GoldPinRushLevel":-1,"ScoreValue":1})";
    EXPECT_EQ(ParseOutsideJson(list(50'000, score)).list.size(), 50'000u) << "one of each level";
    EXPECT_THROW(ParseOutsideJson(list(2'700'000, "{}")), JsonError) << "8 MB, and seconds of the game";
}

TEST(JsonText, IsReadThoughANameWasCut) {
    const Json save = Json::Parse("{\"name\": \"Zo\xC3\", \"coins\": 7}");
    EXPECT_EQ(save["name"].text, "Zo\xEF\xBF\xBD");
    EXPECT_EQ(save["coins"].integer, 7);
}

} // namespace orbrush
