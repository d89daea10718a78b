#include "game/level/level_news.h"

#include "engine/app/application.h"

#include <array>

namespace orbrush {
namespace {

struct NewsSignals {
    Signal<LevelPlay&> begins;
    Signal<float&> startSignal;
    Signal<int> itemCollected;
    Signal<BoostType> boosterUsed;
    Signal<const LevelPlay&, WonLevel&> kept;
    std::array<Signal<const WonLevel&>, size_t(WinStep::Count)> won;
    Signal<const WonLevel&, LevelNews::Shows&> beforeWinScreen;
    Signal<bool&> mayHurry;
    Signal<const WonLevel&, std::vector<WinReward>&> rewards;
    Signal<const WonLevel&> winShown;
    Signal<Object&> newStarLanded;
    Signal<int> lost, givenUp;
    Signal<std::vector<LevelStake>&> atStake;
};

} // namespace

Signal<LevelPlay&>& LevelNews::Begins() {
    return App().Service<NewsSignals>().begins;
}
Signal<float&>& LevelNews::StartSignal() {
    return App().Service<NewsSignals>().startSignal;
}
Signal<int>& LevelNews::ItemCollected() {
    return App().Service<NewsSignals>().itemCollected;
}
Signal<BoostType>& LevelNews::BoosterUsed() {
    return App().Service<NewsSignals>().boosterUsed;
}
Signal<const LevelPlay&, WonLevel&>& LevelNews::Kept() {
    return App().Service<NewsSignals>().kept;
}
Signal<const WonLevel&>& LevelNews::Won(WinStep step) {
    return App().Service<NewsSignals>().won[size_t(step)];
}
Signal<const WonLevel&, LevelNews::Shows&>& LevelNews::BeforeWinScreen() {
    return App().Service<NewsSignals>().beforeWinScreen;
}
Signal<bool&>& LevelNews::MayHurry() {
    return App().Service<NewsSignals>().mayHurry;
}
Signal<const WonLevel&, std::vector<WinReward>&>& LevelNews::Rewards() {
    return App().Service<NewsSignals>().rewards;
}
Signal<const WonLevel&>& LevelNews::WinShown() {
    return App().Service<NewsSignals>().winShown;
}
Signal<Object&>& LevelNews::NewStarLanded() {
    return App().Service<NewsSignals>().newStarLanded;
}
Signal<int>& LevelNews::Lost() {
    return App().Service<NewsSignals>().lost;
}
Signal<int>& LevelNews::GivenUp() {
    return App().Service<NewsSignals>().givenUp;
}
Signal<std::vector<LevelStake>&>& LevelNews::AtStake() {
    return App().Service<NewsSignals>().atStake;
}

} // namespace orbrush
