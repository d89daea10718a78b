#include "game/ui/text/text_strings.h"
#include "tests/game/screens/flow_fixture.h"

#include <fstream>

namespace orbrush {
namespace {

class SavesNoticeTest : public FlowTest {};

TEST_F(SavesNoticeTest, ThePlayerIsToldOnceOfADamagedGameInTheirLanguage) {
    TextStrings::Instance()->Initialize("DE");
    RestartGame();
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("\"Achtung\"")) << "all is well";
    app->End();
    app.reset();
    std::ofstream(saves / "plain.db", std::ios::binary) << std::string(5000, 'x');
    app = Start();
    StartToHome(*app);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("\"Achtung\""); }));
    EXPECT_EQ(ShownText(*FindSeen("Message")), TextStrings::Get(rowIds::ID_SAVES_RESTORED));
    Tap("\"OK\"");
    StepSeconds(2);
    EXPECT_FALSE(IsSeen("\"Achtung\""));
}

} // namespace
} // namespace orbrush
