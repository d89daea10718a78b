#include "tools/driver/player.h"

#include "engine/draw/camera.h"
#include "engine/input/input.h"
#include "engine/ui/press_check.h"
#include "game/board/level_play.h"
#include "game/board/level_player.h"
#include "game/board/view/bubble_board_view.h"
#include "game/level/aim/level_aim.h"
#include "game/level/gameplay_controller.h"
#include "game/level/help/new_ball_helper.h"
#include "tools/driver/finder.h"
#include "tools/driver/script.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace orbrush {

void WaitFor(GameSession& game, double seconds, const std::string& otherwise,
             const std::function<bool()>& test) {
    for (double end = App().clock.realTime + seconds; !test(); game.Step())
        if (App().clock.realTime >= end)
            throw ScriptFailure(otherwise);
}

Object& Seen(const std::string& thing) {
    Ref<Object> found = FindSeen(thing);
    if (!found)
        throw ScriptFailure(thing + " can't be seen");
    return *found;
}

void TouchAt(GameSession& game, Vec2 pixels, double seconds) {
    App().input.TouchDown(0, pixels);
    game.Run(seconds);
    App().input.TouchUp(0, pixels);
    game.Run(2 * Clock::STEP);
}

void TouchThing(GameSession& game, const std::string& thing, double seconds) {
    PressCheck check;
    Vec2 place, lastPlace{-1, -1};
    for (int step = 0; step < 120 && (!check || (place - lastPlace).Length() > 2); ++step) {
        if (step)
            game.Step();
        Ref<Object> found = FindSeen(thing);
        check = found ? CanPress(*found) : PressCheck{false, "can't be seen"};
        lastPlace = std::exchange(place, found ? MiddleOf(*found) : lastPlace);
    }
    if (!check)
        throw ScriptFailure(thing + " " + check.problem);
    TouchAt(game, MiddleOf(Seen(thing)), seconds);
}

void PressAnything(GameSession& game, size_t number) {
    std::vector<PressPlace> places;
    WaitFor(game, PATIENCE, "nothing can be pressed", [&] { return !(places = FindPressPlaces()).empty(); });
    const PressPlace& place = places[number % places.size()];
    std::printf("pressed %s, one of %zu\n", place.thing->Path().c_str(), places.size());
    TouchAt(game, place.pixels, TAP);
}

// --- Levels

namespace {

bool IsLesson() {
    const Ref<NewBallHelper> helper = App().world.Find<NewBallHelper>();
    return (helper && helper->IsShowing()) || FindSeen("LevelUp/Tutorial");
}

void TouchWaitingBubble(GameSession& game) {
    const Vec2 place = App().world.Find<BubbleBoardView>()->WaitingPosition();
    TouchAt(game, Camera::Main()->WorldToPixels(place), TAP);
}

/// Does what a lesson at a level's start asks for: presses what it points at, or reads on.
void FollowLesson(GameSession& game) {
    const auto canTap = [](const char* thing) {
        const Ref<Object> found = FindSeen(thing);
        return found && CanPress(*found);
    };
    for (const char* thing : {"GotIt", "TutorialOverlay/Copy", "FreeLevelUp", "LevelUp/Tutorial"})
        if (canTap(thing))
            return TouchThing(game, thing, TAP);
    TouchWaitingBubble(game); // else it is about that
}

} // namespace

namespace {

/// Where a finger points that way from the cannon.
Vec2 TouchTowards(float degrees) {
    constexpr float REACH = 1.4f; // world units: offers that float at the side would take the touch
    const Vec2 way{std::cos(degrees * DEGREES), std::sin(degrees * DEGREES)};
    const Vec2 cannon = App().world.Find<BubbleBoardView>()->Play().board.Space().cannon;
    return Camera::Main()->WorldToPixels(cannon + way * REACH);
}

/// For players who chose to aim first: a finger that goes round the cannon takes the line along.
void TurnLine(GameSession& game, float degrees) {
    constexpr float UP = 90;
    const float turn = std::clamp(degrees, LevelPlay::MIN_ROTATION_ANGLE, LevelPlay::MAX_ROTATION_ANGLE) -
                       GameplayController::Instance()->aim->Angle();
    App().input.TouchDown(0, TouchTowards(UP - turn / 2));
    game.Run(LevelAim::SHOOT_TOUCH_TIME_DIFF + Clock::STEP); // a shorter touch would shoot
    App().input.TouchMove(0, TouchTowards(UP + turn / 2));
    game.Step();
    App().input.TouchUp(0, TouchTowards(UP + turn / 2));
    game.Run(2 * Clock::STEP);
}

} // namespace

void Shoot(GameSession& game, double degrees) {
    const auto view = [] { return App().world.Find<BubbleBoardView>(); };
    const auto isReady = [&] {
        return view() && view()->IsResting() && view()->IsCannonReady() &&
               (!GameplayController::HasInstance() || GameplayController::Instance()->IsGameTouchable());
    };
    for (; !isReady(); game.Run(0.5)) {
        WaitFor(game, PATIENCE, "no level is ready for a shot", [&] { return isReady() || IsLesson(); });
        if (!isReady())
            FollowLesson(game);
    }
    const bool aimsFirst = GameplayController::HasInstance() && !LevelAim::TapToShoot();
    if (aimsFirst)
        TurnLine(game, float(degrees));
    TouchAt(game, TouchTowards(float(degrees)), aimsFirst ? TAP : 0.2);
    if (view()->Play().board.FlyingBubbles().empty())
        throw ScriptFailure("the level took no shot");
    WaitFor(game, PATIENCE, "the board does not come to rest",
            [&] { return !view() || view()->IsResting(); });
}

void PlayLevel(GameSession& game, std::optional<double> always) {
    LevelPlayer player(PlayerSkill::GOOD, 1);
    const auto view = [] { return App().world.Find<BubbleBoardView>(); };
    const auto isTouchable = [&] { // and no shot is in the air, after which another bubble is loaded
        return GameplayController::HasInstance() && GameplayController::Instance()->IsGameTouchable() &&
               view()->Play().ShotsLeft() > 0 && view()->IsResting();
    };
    const auto hasEnded = [&] {
        return view() && (GameplayController::Instance()->gameEnded || FindSeen("ContinueMenu"));
    };
    for (;;) {
        game.Run(0.5); // in which a lesson may come up
        WaitFor(game, PATIENCE, "no level is ready to be played",
                [&] { return isTouchable() || hasEnded() || IsLesson(); });
        if (hasEnded())
            return;
        if (IsLesson()) {
            game.Run(1);
            FollowLesson(game);
            continue;
        }
        if (always) {
            Shoot(game, *always);
            continue;
        }
        const LevelPlayer::Choice choice = player.ChooseShot(view()->Play());
        if (choice.swap) {
            TouchWaitingBubble(game);
            WaitFor(game, PATIENCE, "the swap does not end", [&] { return view()->IsCannonReady(); });
        }
        Shoot(game, choice.angle);
    }
}

void WinLevel(GameSession& game) {
    constexpr int TRIES = 5;
    const auto isWon = [] { return FindSeen("WinMenu/Card") || FindSeen("LoveTalesLevelClearPopup"); };
    for (int attempt = 1; attempt <= TRIES; ++attempt) {
        PlayLevel(game, std::nullopt);
        WaitFor(game, PATIENCE, "the level does not end",
                [&] { return isWon() || FindSeen("ContinueMenu"); });
        if (isWon())
            return;
        while (!FindSeen("Retry")) { // the offers to go on follow each other
            if (FindSeen("ContinueMenu/CloseButton"))
                TouchThing(game, "ContinueMenu/CloseButton", TAP);
            game.Run(1);
            WaitFor(game, PATIENCE, "no new try is offered",
                    [] { return FindSeen("Retry") || FindSeen("ContinueMenu/CloseButton"); });
        }
        TouchThing(game, "Retry", TAP);
        WaitFor(game, PATIENCE, "the level does not start again", [] { return !FindSeen("Retry"); });
    }
    throw ScriptFailure("the level was lost " + std::to_string(TRIES) + " times");
}

} // namespace orbrush
