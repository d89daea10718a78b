#include "tests/game/screens/flow_fixture.h"

#include <fstream>

namespace orbrush {
namespace {

class SavesNoticeTest : public FlowTest {};

TEST_F(SavesNoticeTest, ThePlayerIsToldOnceOfADamagedGame) {
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("\"Warning\"")) << "all is well";
    app->End();
    app.reset();
    std::ofstream(saves / "plain.db", std::ios::binary) << std::string(5000, 'x');
    app = Start();
    StartToHome(*app);
    ASSERT_TRUE(WaitFor([&] { return IsSeen("\"Warning\""); }));
    EXPECT_TRUE(ShownText(*FindSeen("Message")).starts_with("The saved game was damaged."));
    Tap("\"OK\"");
    StepSeconds(2);
    EXPECT_FALSE(IsSeen("\"Warning\""));
}

} // namespace
} // namespace orbrush
