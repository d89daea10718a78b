/*
 * Times single steps and pictures of a board while chains of bombs go off on it. Five boards are
 * shown one after the other in the same view, each shot at until the first bomb starts and then
 * left to itself for the rest of its 300 frames. The view's events feed a counter, which decides
 * when to stop shooting and whether the board counts as a fair test. Steps and pictures are
 * collected apart, over all boards.
 */
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_holder.h"
#include "game/ui/sound/base_manager.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/rows.h"

#include <algorithm>
#include <stdexcept>

namespace orbrush {
namespace {

/// 200 bubbles, with bombs so near to each other that one sets off the next.
MapData FullOfBombs() {
    std::vector<std::vector<int>> rows;
    for (int y = 0; y < 19; ++y) {
        rows.emplace_back();
        // Row 0 becomes bomb, 1, 2, bomb, 3, 3, bomb, 4, 5, bomb; each further row shifts the
        // bombs by one place.
        for (int x = 0, count = y % 2 ? 11 : 10; x < count; ++x)
            rows.back().push_back((x + y) % 3 == 0 ? int(BubbleIds::BOMB) : 1 + (x / 2 + y) % 5);
    }
    MapData mapData;
    mapData.LoadData(WriteGrid(rows), "benchmark");
    return mapData;
}

struct Counter : Tracked {
    int explosions = 0;
    // The comparison counts as 1 for a bomb that starts and as 0 for other events.
    void See(const BoardEvent& event) { explosions += event.kind == BoardEvent::BombStarted; }
};

} // namespace

/// One board after the other goes up by a single shot.
void TimeBoard() {
    constexpr int BOARDS = 5, FRAMES = 300, LEAST_EXPLOSIONS = 20;
    const OwnSaves saves;
    Application app(saves.Options());
    Scene& scene = app.world.AddScene("Board");
    scene.Add("Camera").Add<Camera>();
    scene.Add("Bubbles").Add<BubbleHolder>();
    scene.Add("Sounds").Add<BaseManager>();
    const Ref<Object> board = app.templates.Make("board/BubbleBoard");
    BubbleBoardView& view = *board->Get<BubbleBoardView>();
    Counter counter;
    view.Seen.Add(&counter, &Counter::See);

    const MapData mapData = FullOfBombs();
    const PointRules points;
    LevelPlay::Setup setup;
    setup.level = 14;
    setup.mapData = &mapData;
    setup.pointRules = &points;
    std::vector<double> steps, pictures;
    for (int i = 0; i < BOARDS; ++i) {
        LevelPlay play(setup);
        view.Show(play);
        counter.explosions = 0;
        float angle = 90;
        for (int frame = 0; frame < FRAMES; ++frame) {
            // A new shot waits until the last bubble has landed. The first goes at 94 degrees,
            // each later one 4 degrees further.
            if (play.board.FlyingBubbles().empty() && counter.explosions == 0 && play.CanShoot())
                play.ShootBubble(angle += 4); // until one of them meets a bomb
            steps.push_back(Milliseconds([&] {
                play.Frame();
                app.Step();
            }));
            pictures.push_back(Milliseconds([&] { app.screen->DrawInTime(); }));
        }
        // The view lets go of the play before the play ends with this turn of the loop.
        view.Leave();
        // Without enough explosions the times would be those of a quiet board, so the part fails
        // instead of telling them.
        if (counter.explosions < LEAST_EXPLOSIONS)
            throw std::runtime_error("only " + std::to_string(counter.explosions) + " bombs went off");
    }
    Tell({"200 bubbles on which bombs set off each other: one step", Middle(steps), "ms", "under 0.3 ms"});
    Tell({"the same: the slowest step", Slowest(steps), "ms", "under 8 ms"});
    Tell({"the same: the slowest picture", Slowest(pictures), "ms", "under 8 ms"});
}

} // namespace orbrush
