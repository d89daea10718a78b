#include "game/piggy_bank/piggy_coin_counter.h"

#include "engine/motion/tween.h"
#include "game/core/string_lib.h"
#include "game/piggy_bank/piggy_bank_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<PiggyCoinCounter> COUNTER("PiggyCoinCounter");

constexpr float COINS_A_SECOND = 100, SHORTEST = 1, LONGEST = 3, REST = 0.5f; // seconds, the last three

} // namespace

float PiggyCoinCounter::GetTime(int oldValue, int newValue) {
    return std::clamp(float(newValue - oldValue) / COINS_A_SECOND, SHORTEST, LONGEST);
}

void PiggyCoinCounter::ShowNow() {
    origValue = PiggyBankManager::Instance()->GetCollectedCoins();
    Set(ZibStringLib::getNumberString(origValue));
}

void PiggyCoinCounter::PiggyCoinChanged() {
    const int from = origValue, to = PiggyBankManager::Instance()->GetCollectedCoins();
    if (from == to)
        return OnCounterAnimFinish();
    origValue = to;
    const float seconds = GetTime(from, to);
    Tween(this)
        .Value(float(from), float(to), seconds,
               [this](float value) { Set(ZibStringLib::getNumberString(int(value))); })
        .SetRealTime();
    Tween(this).After(seconds + REST, [] { OnCounterAnimFinish(); }).SetRealTime();
}

} // namespace orbrush
