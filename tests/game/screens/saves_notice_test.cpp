#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "tests/game/screens/flow_fixture.h"

#include <fstream>

namespace orbrush {
namespace {

class SavesNoticeTest : public FlowTest {};

TEST_F(SavesNoticeTest, ThePlayerIsToldOnceWhatHappenedInTheirLanguage) {
    const auto junk = [&](const char* name) {
        std::ofstream(saves / name, std::ios::binary) << std::string(5000, 'x');
    };
    const struct {
        const char* what;
        std::function<void()> happen;
        rowIds told;
    } CASES[] = {
        {"only the settings are damaged", [&] { junk("plain.db"); }, rowIds::ID_SETTINGS_MENDED},
        {"the settings can't be opened",
         [&] {
             std::filesystem::remove(saves / "plain.db");
             std::filesystem::create_directory(saves / "plain.db");
         },
         rowIds::ID_SETTINGS_NOT_SAVED},
        {"the progress is damaged too", [&] { junk("obscured.db"); }, rowIds::ID_SAVES_RESTORED},
        {"the secret is lost",
         [&] {
             std::filesystem::remove(saves / "secret");
             std::filesystem::remove(saves / "secret.copy");
         },
         rowIds::ID_SAVES_LOCKED},
        {"only the secret is left",
         [&] {
             for (const char* name : {"obscured.db", "obscured.db.copy"})
                 std::ofstream(saves / name, std::ios::trunc);
         },
         rowIds::ID_SAVES_LOST},
    };
    TextStrings::Instance()->Initialize("DE");
    RestartGame();
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("\"Achtung\"")) << "all is well";
    for (auto& [what, happen, told] : CASES) {
        SCOPED_TRACE(what);
        app->End();
        app.reset();
        happen();
        app = Start();
        TextStrings::Instance()->Initialize("DE"); // for when the language is among what is lost
        StartToHome(*app);
        ASSERT_TRUE(WaitFor([&] { return IsSeen("\"Achtung\""); }));
        EXPECT_EQ(ShownText(*FindSeen("Message")), TextStrings::Get(told));
        Tap("\"OK\"");
        StepSeconds(2);
        EXPECT_FALSE(IsSeen("\"Achtung\""));
    }
}

} // namespace
} // namespace orbrush
