#pragma once

#include "engine/store/obscured_store.h"
#include "engine/ui/press_check.h"
#include "game/level/opening/crown_rush_arrow.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "game/ui/popup/zib_loading.h"
#include "tests/support/game_fixture.h"
#include "tools/driver/finder.h"

namespace orbrush {

/// The whole game, on its home screen, with fingers to go on from there.
class FlowTest : public GameTest {
protected:
    FlowTest() {
        // Else it would point at the pins.
        app->obscuredStore->SetBool(CrownRushArrow::IS_TUTORIAL_DUE, false);
        StartToHome(*app);
    }

    void RestartGame() {
        Restart();
        StartToHome(*app);
    }
    bool WaitFor(const std::function<bool()>& test, double seconds = 10) {
        for (int frame = 0; frame < int(seconds / Clock::STEP) && !test(); ++frame)
            Step();
        return test();
    }
    void Tap(const std::string& thing) {
        ASSERT_TRUE(WaitFor([&] { return FindSeen(thing) && CanPress(*FindSeen(thing)); }, 3))
            << thing << " can't be pressed. On the screen:\n"
            << DescribeScreen(false);
        app->input.TouchDown(0, MiddleOf(*FindSeen(thing)));
        Step();
        app->input.TouchUp(0, MiddleOf(*FindSeen(thing)));
        StepSeconds(0.5); // for what comes up
    }
    void PressBack() {
        StepSeconds(0.7);
        app->input.KeyDown(Key::Escape);
        Step(2);
        app->input.KeyUp(Key::Escape);
        StepSeconds(0.5);
    }
    bool IsSeen(const std::string& thing) { return bool(FindSeen(thing)); }
    int Here() { return app->world.ActiveScene().buildIndex; }
    /// Also on a busy machine, where pictures come so late that the scene is shown without them.
    bool Arrives(int scene) {
        return WaitFor([&] { return Here() == scene && ZibLoading::Instance()->IsSnowFlakeHidden(); }, 15);
    }
    void Reach(int level) { app->obscuredStore->SetInt("MaxUnlockedLevel", level); }
};

} // namespace orbrush
