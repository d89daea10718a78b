#include "game/level/level_news.h"

#include "engine/app/application.h"

#include <array>

namespace orbrush {
namespace {

struct NewsSignals {
    std::array<Signal<const WonLevel&>, size_t(WinStep::Count)> won;
};

} // namespace

Signal<const WonLevel&>& LevelNews::Won(WinStep step) {
    return App().Service<NewsSignals>().won[size_t(step)];
}
} // namespace orbrush
