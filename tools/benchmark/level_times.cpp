/*
 * Plays a level without a window and times each step together with its picture. It passes through
 * the home screen first, then loads the level and lets its opening run untimed.
 */
#include "engine/draw/screen.h"
#include "game/core/scene_manager.h"
#include "game/level/aim/level_aim.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/rows.h"

namespace orbrush {

/// The whole scene, with everything that moves in it, and a shot every two seconds.
void TimeLevel() {
    // Counted in steps, 60 to a second: 14 seconds of opening, 30 of playing, 2 between shots.
    constexpr int LEVEL = 20, OPENING = 14 * 60, PLAYING = 30 * 60, BETWEEN_SHOTS = 2 * 60;
    const OwnSaves saves;
    Application app(saves.Options());
    StartToHome(app);
    GlobalData::SetCurrentLevel(LEVEL);
    LevelPlayerPrefs::SetUnlock(LEVEL);
    ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
    for (int frame = 0; frame < OPENING; ++frame)
        app.Step();
    // One picture outside the timing, so that the first drawing of the level doesn't count as its
    // slowest frame.
    app.screen->Draw();

    std::vector<double> frames;
    for (int frame = 0; frame < PLAYING; ++frame) {
        // The angles repeat after three shots: 45, 75 and 105 degrees.
        if (frame % BETWEEN_SHOTS == 0 && GameplayController::HasInstance())
            GameplayController::Instance()->aim->ShootBubble(float(45 + frame * 7 % 90), {});
        frames.push_back(Milliseconds([&] {
            app.Step();
            app.screen->DrawInTime();
        }));
    }
    Tell({"a level that is played: a step and a picture", Middle(frames), "ms", "under 16 ms"});
    Tell({"the same: the slowest", Slowest(frames), "ms", "under 16 ms"});
}

} // namespace orbrush
