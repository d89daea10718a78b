/*
 * Measures how long a player waits between winning one level and shooting in the next, in a real
 * window. A component in the scene that is kept plays through it as a coroutine: it wins a level
 * at once, presses its way over the map and stops when the next cannon can be used. It writes its
 * laps into a Pause that TimePause owns and reads after the main loop has ended. The waits that
 * belong to the game are summed up and taken off the total.
 */
#include "engine/app/main_loop.h"
#include "engine/draw/window.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/press_check.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/scene_manager.h"
#include "game/core/store/in_memory_map.h"
#include "game/level/gameplay_controller.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/progress/global_data.h"
#include "game/progress/map_messages.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/rows.h"

#include <chrono>
#include <functional>
#include <stdexcept>

namespace orbrush {
namespace {

constexpr int LEVEL = 8; // neither it nor the next one has anything new to tell, nor coins for a bank

// Looks in all scenes for an object below the named screen, which may be a root itself or lie
// deeper. The first match wins; null when the screen or the object isn't there.
Ref<Object> Find(const char* screen, const char* name) {
    Ref<Object> found;
    App().world.ForEachScene([&](Scene& scene) {
        for (size_t i = 0; i < scene.RootCount() && !found; ++i) {
            const Object& root = scene.Root(i);
            if (const Ref<Object> above =
                    root.name == screen ? Ref<Object>(&scene.Root(i)) : root.FindBelow(screen))
                found = above->FindBelow(name);
        }
    });
    return found;
}

/// Seconds that the icon walks to the level that was won open.
double WalkTime() {
    const LevelSelectController& map = *LevelSelectController::Instance();
    const auto placeOf = [&](int level) {
        return map.worldManager->GetLevelButton(level)->GetObject().Position().XY();
    };
    // However near or far the buttons are, the walk counts as 0.4 to 4 seconds.
    return Clamp((placeOf(LEVEL + 1) - placeOf(LEVEL)).Length() /
                     LevelSelectController::LEVEL_INDICATOR_SPEED,
                 0.4f, 4);
}

// What the game's rules ask for, in seconds
constexpr double CHEERS = 1.2 + 1 + 0.25 + 1, BEFORE_NEXT = 1.5;
constexpr double MAP_SETTLES = 1, AROUND_WALK = 0.1 + 0.2 + 0.3;
constexpr double BEFORE_LEVEL = 0.1, LOOK_AT_BOARD = 0.5 + 0.2 + 0.5, READY_GO = 2,
                 FIRST_BUBBLES = 0.4 + 0.25;

/// Seconds by the clock on the wall, from the last popped bubble on.
struct Pause {
    // Set by each wait and emptied at the very end, so after an early end it names the wait that
    // wasn't over.
    std::string missing; // what the player still waits for
    // The first three are laps that follow each other without a gap; the last is the part of them
    // that the game asks for.
    double untilNext = 0, untilCard = 0, untilShot = 0, rules = 0;
};

/// Somebody impatient, who presses each button as soon as it can be pressed.
class Player final : public Component {
public:
    Pause* pause = nullptr;

    void OnStarted() override { StartRoutine(Play()); }
    void OnStep() override {
        constexpr double PATIENCE = 120;
        // Ends a run that hangs. What is missing stays set then, and TimePause turns it into an
        // error.
        if (App().clock.realTime > PATIENCE)
            App().Quit();
    }

private:
    // Takes its arguments by value, because the coroutine still needs them after the caller's
    // temporaries are gone.
    Routine WaitFor(std::string what, std::function<bool()> test) {
        pause->missing = std::move(what);
        co_await Until(std::move(test));
    }
    Routine WaitForCannon() {
        co_await WaitFor("a shot", [] {
            return GameplayController::HasInstance() && GameplayController::Instance()->IsGameTouchable();
        });
    }

    /// Again and again, until it is taken.
    Routine Press(const char* screen, const char* name) {
        constexpr int BETWEEN_TAPS = 8; // steps
        const auto canPress = [=] {
            const Ref<Object> button = Find(screen, name);
            return button && CanPress(*button);
        };
        co_await WaitFor(name, canPress);
        // A tap that had no effect is repeated. This returns only when the button can't be pressed
        // any more, so a lap that ends after it includes at least one tap and the 8 steps behind
        // it.
        while (canPress()) {
            const Vec2 place = MiddleOf(*Find(screen, name));
            App().input.TouchDown(0, place);
            // Down and up go into different frames, so that the game sees a finger that rests on
            // the button.
            co_await NextFrame();
            App().input.TouchUp(0, place);
            for (int step = 0; step < BETWEEN_TAPS; ++step)
                co_await NextFrame();
        }
    }

    double Lap() {
        const auto now = std::chrono::steady_clock::now();
        // exchange gives back the old start while it stores the new one, so each lap begins
        // exactly where the last one ended.
        return std::chrono::duration<double>(now - std::exchange(lapStart, now)).count();
    }

    Routine Play() {
        co_await WaitFor("a home screen", [] { return HasStarted(App()); });
        App().obscuredStore->SetInt("MaxUnlockedLevel", LEVEL);
        GlobalData::SetCurrentLevel(LEVEL);
        ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
        co_await WaitForCannon();
        LevelPlay& play = GameplayController::Instance()->Play();
        // No fireworks, which last as long as there are shots.
        play.AddMoreBall(-play.Get().remainBubbleShoot);
        // Wins the level without a shot, as the whole board falls.
        play.board.DropEveryThing();
        co_await WaitFor("a victory", [&play] { return play.Get().levelCleared; });

        // Only starts the clock; the time it returns means nothing yet.
        Lap();
        MapMessages::LastVisit() = LEVEL;
        InMemoryMap::Instance()->Set(MapOffers::anyPopupKey, App().DeviceTime()); // no offer is due
        co_await Press("WinMenu", "Next");
        pause->untilNext = Lap();
        co_await Press("PreLevelPopUp", "PlayButton");
        pause->untilCard = Lap();
        // The constants come to 10.5 seconds, so with the walk the rules take between 10.9 and
        // 14.5. The walk is measured here because it needs the buttons of the map.
        pause->rules = CHEERS + BEFORE_NEXT + MAP_SETTLES + AROUND_WALK + WalkTime() + BEFORE_LEVEL +
                       LOOK_AT_BOARD + READY_GO + FIRST_BUBBLES;
        // The tap that follows is meant for the level, so it must not come before the level is
        // there.
        co_await WaitFor("a level", [] { return GameplayController::HasInstance(); });
        App().input.TouchDown(0, {}); // no look around: the player wants to play
        co_await NextFrame();
        App().input.TouchUp(0, {});
        co_await WaitForCannon();
        pause->untilShot = Lap();
        pause->missing = "";
        App().Quit();
    }

    std::chrono::steady_clock::time_point lapStart;
};

} // namespace

void TimePause() {
    const OwnSaves saves;
    Window::RequireDisplay();
    const PictureSize size{720, 1280};
    ApplicationOptions options = saves.Options();
    options.isInWindow = true;
    options.width = size.width;
    options.height = size.height;
    Application app(options);
    Window window("Orbrush", size);
    Pause pause;
    app.world.Kept().Add("Player").Add<Player>().pause = &pause;
    // With an empty set no step of the map asks for the ad pop-up, which would lie over the
    // buttons.
    ShowAdPopup::OnlyAsk(std::set<MapStep>());
    StartGame(app);
    // Comes back when the player has quit, either at the cannon or out of patience.
    RunInWindow(app, window);
    if (!pause.missing.empty())
        throw std::runtime_error("there never was " + pause.missing);

    const double all = pause.untilNext + pause.untilCard + pause.untilShot;
    Tell({"from the last popped bubble until Next can be pressed", pause.untilNext, "s", ""});
    Tell({"from there until the next level can be begun", pause.untilCard, "s", ""});
    Tell({"from there until the first shot", pause.untilShot, "s", ""});
    // Can't fall below 0, even when the game was quicker than the sum of its rules.
    Tell({"all three, beyond the waits that belong to the game", std::max(0.0, all - pause.rules), "s",
          "under 2 s"});
}

} // namespace orbrush
