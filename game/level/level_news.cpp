#include "game/level/level_news.h"

#include "engine/app/application.h"

#include <array>

namespace orbrush {
namespace {

struct Listeners {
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
    Signal<int> lost, givenUp;
    Signal<std::vector<LevelStake>&> atStake;
};

} // namespace

Signal<LevelPlay&>& LevelNews::Begins() {
    return App().Service<Listeners>().begins;
}
Signal<float&>& LevelNews::StartSignal() {
    return App().Service<Listeners>().startSignal;
}
Signal<int>& LevelNews::ItemCollected() {
    return App().Service<Listeners>().itemCollected;
}
Signal<BoostType>& LevelNews::BoosterUsed() {
    return App().Service<Listeners>().boosterUsed;
}
Signal<const LevelPlay&, WonLevel&>& LevelNews::Kept() {
    return App().Service<Listeners>().kept;
}
Signal<const WonLevel&>& LevelNews::Won(WinStep step) {
    return App().Service<Listeners>().won[size_t(step)];
}
Signal<const WonLevel&, LevelNews::Shows&>& LevelNews::BeforeWinScreen() {
    return App().Service<Listeners>().beforeWinScreen;
}
Signal<bool&>& LevelNews::MayHurry() {
    return App().Service<Listeners>().mayHurry;
}
Signal<const WonLevel&, std::vector<WinReward>&>& LevelNews::Rewards() {
    return App().Service<Listeners>().rewards;
}
Signal<const WonLevel&>& LevelNews::WinShown() {
    return App().Service<Listeners>().winShown;
}
Signal<int>& LevelNews::Lost() {
    return App().Service<Listeners>().lost;
}
Signal<int>& LevelNews::GivenUp() {
    return App().Service<Listeners>().givenUp;
}
Signal<std::vector<LevelStake>&>& LevelNews::AtStake() {
    return App().Service<Listeners>().atStake;
}

} // namespace orbrush
