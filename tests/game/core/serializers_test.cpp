/*
 * Records are turned into XML and back, a list is wrapped for JSON, a stack gives up an item from
 * its middle, and scripts are run for testers. The XML cases follow the members listed in
 * Describe, and the script case reads the file that the script leaves behind.
 */
#include "game/core/testers/tester_tool.h"
#include "game/spare/core/run_terminal.h"
#include "game/spare/core/serializers.h"
#include "game/spare/core/stack.h"
#include "tests/support/game_fixture.h"
#include "tests/support/tester.h"

#include <fstream>

namespace orbrush {
namespace {

struct Prize {
    int Amount = 1;
    std::string Reason;
    std::optional<float> Share;
    std::vector<int> Days;
    bool operator==(const Prize&) const = default;
    static void Describe(Members& members) {
        members.Add("Amount", &Prize::Amount);
        members.Add("Reason", &Prize::Reason);
        members.Add("Share", &Prize::Share);
        members.Add("Days", &Prize::Days);
    }
};

class SerializersTest : public GameTest {};

TEST_F(SerializersTest, RecordsGoThroughXmlAndBack) {
    const Prize prize{5, "<won> & kept", {}, {3, 4}};
    const std::string text = ZibXmlSerializer::Serialize(prize);
    // Special characters are escaped, list items are named after their type, and the empty Share
    // leaves no element.
    EXPECT_EQ(text, "<Prize><Amount>5</Amount><Reason>&lt;won&gt; &amp; "
                    "kept</Reason><Days><int>3</int><int>4</int></Days></Prize>");
    EXPECT_EQ(ZibXmlSerializer::Deserialize<Prize>(text), prize);
    // Members that the text lacks keep their defaults, so Amount is 1.
    EXPECT_EQ(ZibXmlSerializer::Deserialize<Prize>("<Prize><Share>0.5</Share></Prize>"),
              (Prize{1, "", 0.5f, {}}));
    // Empty text, an unclosed element, a different root and a word for a number all throw instead
    // of giving a half-filled record.
    for (const char* wrong : {"", "<Prize>", "<Other/>", "<Prize><Amount>many</Amount></Prize>"})
        EXPECT_THROW(ZibXmlSerializer::Deserialize<Prize>(wrong), std::runtime_error) << wrong;
}

TEST_F(SerializersTest, AListGetsAnObjectAroundIt) {
    EXPECT_EQ(JsonHelper::ToJson(std::vector<std::string>{"a", "b"}), R"({"Items":["a","b"]})");
}

TEST_F(SerializersTest, AStackLetsGoFromItsMiddle) {
    ZibStack<int> stack;
    EXPECT_EQ(stack.Pop(), 0);
    for (int item : {1, 2, 1, 3})
        stack.Push(item);
    // From the top the stack holds 3, 1, 2, 1. Removing takes the lowest 1, so 3, 1, 2 are left to
    // pop.
    stack.Remove(1);
    EXPECT_EQ(stack.Pop(), 3);
    EXPECT_EQ(stack.Pop(), 1) << "the lower one went";
    EXPECT_EQ(stack.Pop(), 2);
    EXPECT_TRUE(stack.IsEmpty());
}

TEST_F(SerializersTest, OnlyTestersRunScriptsAndNoShellReadsTheArguments) {
    const std::string folder = saves.Path(), script = folder + "/note.sh", note = folder + "/note";
    std::ofstream(script) << "printf %s \"$1\" > \"$2\"\n";
    // A shell reading this as a command would create the file "harm". Passed as one argument, it
    // is merely printed into the note.
    const std::string argument = "a b; touch " + folder + "/harm";
    RunTerminal::RunShell(script, {argument, note});
    // Before MakeTester the script must not start at all, so there is no note yet.
    EXPECT_FALSE(std::ifstream(note).is_open());

    MakeTester();
    RunTerminal::RunShell(script, {argument, note});
    // The note is read without waiting, so RunShell has to return after the script has ended.
    std::string written;
    std::getline(std::ifstream(note), written);
    EXPECT_EQ(written, argument);
    EXPECT_FALSE(std::ifstream(folder + "/harm").is_open());
}

} // namespace
} // namespace orbrush
