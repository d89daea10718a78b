#include "engine/draw/screen.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/scene_manager.h"
#include "tests/game/screens/flow_fixture.h"

namespace orbrush {
namespace {

class ResizedWindow : public FlowTest {
protected:
    /// What a player sees in the game's scenes, with all places, in a window that opens so or becomes so.
    std::vector<std::string> Screens(PictureSize size, bool isResized) {
        const PictureSize usual;
        width = isResized ? usual.width : size.width;
        height = isResized ? usual.height : size.height;
        RestartGame();
        std::vector<std::string> screens;
        for (int scene : {Constants::Levels::MENU, Constants::Levels::MAP, Constants::Levels::GAME}) {
            app->Resize({width, height});
            ZibSceneManager::LoadSceneAsync(scene);
            StepSeconds(4);
            app->Resize(size);
            Step();
            app->screen->Draw(); // before, a text in the world has no place yet
            screens.push_back(DescribeScreen(false));
            if (const Ref<BubbleBoardView> view = app->world.Find<BubbleBoardView>()) {
                const BubbleBoard& board = view->Play().board;
                screens.push_back(FormatText(board.Space().cannon) + " " + FormatText(board.Position()));
            }
        }
        return screens;
    }
};

TEST_F(ResizedWindow, LooksAsIfItHadOpenedSo) {
    for (PictureSize size : {PictureSize{600, 1300}, {1000, 900}})
        EXPECT_EQ(Screens(size, true), Screens(size, false)) << size.width << " x " << size.height;
}

} // namespace
} // namespace orbrush
