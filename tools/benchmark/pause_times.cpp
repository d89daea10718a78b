#include "engine/store/obscured_store.h"
#include "engine/ui/press_check.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/scene_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/rows.h"

#include <functional>
#include <stdexcept>

namespace orbrush {
namespace {

constexpr int LEVEL = 15; // neither it nor the next one has anything new to tell

/// Steps until something is so, and tells how many seconds of the game that took.
double WaitUntil(const char* what, const std::function<bool()>& test) {
    constexpr double PATIENCE = 60;
    const double start = App().clock.realTime;
    while (!test()) {
        App().Step();
        if (App().clock.realTime > start + PATIENCE)
            throw std::runtime_error(std::string("there never was ") + what);
    }
    return App().clock.realTime - start;
}

Ref<Object> Find(const char* screen, const char* name) {
    Ref<Object> found;
    App().world.ForEachScene([&](Scene& scene) {
        for (size_t i = 0; i < scene.RootCount() && !found; ++i) {
            const Object& root = scene.Root(i);
            if (const Ref<Object> above = root.name == screen ? Ref<Object>(&scene.Root(i)) : root.FindBelow(screen))
                found = above->FindBelow(name);
        }
    });
    return found;
}

/// Like somebody impatient: again and again, until it is taken. Seconds until then.
double WaitAndPress(const char* screen, const char* name) {
    constexpr int BETWEEN_TAPS = 8; // steps
    const auto canPress = [=] {
        const Ref<Object> button = Find(screen, name);
        return button && CanPress(*button);
    };
    double waited = WaitUntil(name, canPress);
    for (const double start = App().clock.realTime - waited; canPress(); waited = App().clock.realTime - start) {
        const Vec2 place = MiddleOf(*Find(screen, name));
        App().input.TouchDown(0, place);
        App().Step();
        App().input.TouchUp(0, place);
        for (int step = 0; step < BETWEEN_TAPS; ++step)
            App().Step();
    }
    return waited;
}

double WaitForCannon() {
    return WaitUntil("a shot", [] {
        return GameplayController::HasInstance() && GameplayController::Instance()->IsGameTouchable();
    });
}

/// Seconds that the icon walks to the level that was won open.
double WalkTime() {
    const LevelSelectController& map = *LevelSelectController::Instance();
    const auto placeOf = [&](int level) {
        return map.worldManager->GetLevelButton(level)->GetObject().Position().XY();
    };
    return Clamp((placeOf(LEVEL + 1) - placeOf(LEVEL)).Length() / LevelSelectController::LEVEL_INDICATOR_SPEED,
                 0.4f, 4);
}

// What the game's rules ask for, in seconds
constexpr double CHEERS = 1.2 + 1 + 0.25 + 1, BEFORE_NEXT = 1.5;
constexpr double MAP_SETTLES = 1, AROUND_WALK = 0.1 + 0.2 + 0.3;
constexpr double BEFORE_LEVEL = 0.1, LOOK_AT_BOARD = 0.5 + 0.2 + 0.5, READY_GO = 2, FIRST_BUBBLES = 0.4 + 0.25;

} // namespace

/// For a player who presses each button as soon as it can be pressed.
void TimePause() {
    const OwnSaves saves;
    Application app(saves.Options());
    StartToHome(app);
    app.obscuredStore->SetInt("MaxUnlockedLevel", LEVEL);
    GlobalData::SetCurrentLevel(LEVEL);
    ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
    WaitForCannon();
    LevelPlay& play = GameplayController::Instance()->Play();
    play.AddMoreBall(-play.Get().remainBubbleShoot); // no fireworks, which last as long as there are shots
    play.board.DropEveryThing();
    WaitUntil("a victory", [&] { return play.Get().levelCleared; });

    MapMessages::LastVisit() = LEVEL;
    const double next = WaitAndPress("WinMenu", "Next");
    const double card = WaitAndPress("PreLevelPopUp", "PlayButton");
    const double rules = CHEERS + BEFORE_NEXT + MAP_SETTLES + AROUND_WALK + WalkTime() + BEFORE_LEVEL +
                         LOOK_AT_BOARD + READY_GO + FIRST_BUBBLES;
    double shot = WaitUntil("a level", [] { return GameplayController::HasInstance(); });
    app.input.TouchDown(0, {}); // no look around: the player wants to play
    app.input.TouchUp(0, {});
    shot += WaitForCannon();
    Tell({"from the last popped bubble until Next can be pressed", next, "s", ""});
    Tell({"from there until the next level can be begun", card, "s", ""});
    Tell({"from there until the first shot", shot, "s", ""});
    Tell({"all three, beyond the waits that belong to the game", std::max(0.0, next + card + shot - rules), "s",
          "under 2 s"});
}

} // namespace orbrush
