#pragma once

#include "engine/draw/camera.h"
#include "engine/ui/press_check.h"
#include "game/board/level_play.h"
#include "game/board/view/arrow_controller.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/scene_manager.h"
#include "game/core/store/setting.h"
#include "game/core/update_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/find_object.h"
#include "tests/support/game_fixture.h"

namespace orbrush {

inline constexpr int PLAIN_LEVEL = 3; // nothing new to tell

/// The level scene as the game opens it, played by fingers.
class LevelScene : public GameTest {
protected:
    LevelScene() { Open(); }
    void Open() {
        for (const char* lasting : {"start/Sounds", "start/Loaders", "start/Bubbles", "start/PopupCanvas",
                                    "start/ZibDialog", "start/ZibToast"})
            app->templates.Make(lasting);
        ZibUpdateManager::Instance();
        ZibSetting::Instance();
        TextStrings::Instance();
    }
    void Load(int level) {
        GlobalData::Level() = level;
        LevelPlayerPrefs::SetUnlock(level);
        ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
        Step(2);
    }
    void Start(int level) {
        Load(level);
        WaitFor([&] { return Level().IsGameTouchable(); });
    }
    bool WaitFor(const std::function<bool()>& test, double seconds = 20) {
        for (int frame = 0; frame < int(seconds / Clock::STEP) && !test(); ++frame)
            Step();
        return test();
    }

    GameplayController& Level() { return *GameplayController::Instance(); }
    LevelPlay& Play() { return Level().Play(); }
    Vec2 Cannon() { return Play().Get().cannon; }
    Vec2 Towards(float degrees, float reach = 2) {
        return Cannon() + Vec2{std::cos(degrees * DEGREES), std::sin(degrees * DEGREES)} * reach;
    }
    void Down(Vec2 world) {
        app->input.TouchDown(0, Camera::Main()->WorldToPixels(world));
        Step();
    }
    void Move(Vec2 world) {
        app->input.TouchMove(0, Camera::Main()->WorldToPixels(world));
        Step();
    }
    void Up(Vec2 world) {
        app->input.TouchUp(0, Camera::Main()->WorldToPixels(world));
        Step();
    }
    /// A finger on a button.
    void Tap(const char* path) {
        const Ref<Object> thing = FindObject(path);
        ASSERT_TRUE(thing) << path;
        PressCheck check;
        WaitFor([&] { return bool(check = CanPress(*thing)); }, 1); // it may still slide into its place
        ASSERT_TRUE(check) << path << " " << check.problem;
        app->input.TouchDown(0, MiddleOf(*thing));
        Step(2);
        app->input.TouchUp(0, MiddleOf(*thing));
        StepSeconds(0.6); // until it takes the next one
    }
    bool HasShot() { return !Play().board.FlyingBubbles().empty(); }
    bool IsAimShown() { return Level().aim->shootArrow->IsShown(); }
    void Rest() {
        EXPECT_TRUE(WaitFor([&] { return Level().view->IsResting(); }));
    }
};

} // namespace orbrush
