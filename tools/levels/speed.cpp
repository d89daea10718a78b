#include "tools/levels/speed.h"

#include "game/board/level_play.h"
#include "tools/levels/curve.h"
#include "tools/levels/files.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace orbrush::levels {
namespace {

double Now() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

/// Of a game that is played frame by frame, with the events that a view gets. The same game runs a few
/// times and each frame's best time counts, so that other programs on the machine don't.
double SlowestFrame(const LevelPlay::Setup& setup) {
    std::vector<double> best;
    for (int round = 0; round < 4; ++round) {
        LevelPlay play(setup);
        Random random(uint64_t(setup.level));
        for (size_t frame = 0; !play.Get().gameEnded; ++frame) {
            if (play.IsResting())
                play.ShootBubble(random.Range(32.0f, 148.0f));
            play.board.events.clear();
            double start = Now();
            play.Frame();
            double took = Now() - start;
            if (frame == best.size())
                best.push_back(took);
            best[frame] = std::min(best[frame], took);
        }
    }
    return *std::max_element(best.begin(), best.end());
}

} // namespace

void TellSpeed(const Options& options) {
    LevelFiles files(options.resources);
    const PointRules rules = ReadPointRules(files);
    Random random(5);
    int turns = 0, levels = 0;
    double loading = 0, playing = 0, slowest = 0;
    for (int level = 11; level <= LEVELS; level += 97, ++levels) {
        MapData mapData;
        double start = Now();
        files.ReadGrid(level, mapData);
        LevelPlay::Setup setup;
        setup.level = level;
        setup.balls = 40;
        setup.mapData = &mapData;
        setup.pointRules = &rules;
        LevelPlay play(setup);
        loading += Now() - start;
        play.board.recordEvents = false;
        start = Now();
        for (play.FinishTurn(); play.CanShoot(); ++turns)
            play.PlayTurn(random.Range(32.0f, 148.0f));
        playing += Now() - start;
        slowest = std::max(slowest, SlowestFrame(setup));
    }
    std::printf("%.2f ms to load a level, %.0f turns a second, %.3f ms for the slowest frame\n",
                loading / levels * 1e3, turns / playing, slowest * 1e3);
}

} // namespace orbrush::levels
