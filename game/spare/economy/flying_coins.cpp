#include "game/spare/economy/flying_coins.h"

#include "engine/draw/canvas.h"
#include "engine/motion/curve.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"
#include "game/spare/economy/coin_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<UpdateCoinsUI> UPDATE_COINS_UI("UpdateCoinsUI");
const ComponentName<GlobalCoinsUI> GLOBAL_COINS_UI("GlobalCoinsUI");
} // namespace

// --- The counter

void UpdateCoinsUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("uiText", &UpdateCoinsUI::uiText);
}

void UpdateCoinsUI::OnCreated() {
    if (!uiText)
        uiText = GetObject().Get<ZibText>();
    if (!uiText)
        ZibLog::Error(GetObject().name + " : uiText is null in UpdateCoinsUI.");
    currentCoins = CoinManager::Instance()->GetArrivedCoins();
}

void UpdateCoinsUI::OnEnabled() {
    CoinManager::NumCoinsChanged.Add(this, &UpdateCoinsUI::ShowCoins);
    ShowCoins();
}

void UpdateCoinsUI::OnDisabled() {
    CoinManager::NumCoinsChanged.Remove(this, &UpdateCoinsUI::ShowCoins);
}

void UpdateCoinsUI::ShowCoins() {
    if (!uiText)
        return;
    counting.Cancel();
    const int from = currentCoins, coins = CoinManager::Instance()->GetArrivedCoins();
    counting = Tween(this).Value(0, 1, SCORE_ANIM_TIME, [=, this](float part) {
        currentCoins = from + int(double(coins - from) * part);
        uiText->Set(ZibStringLib::getNumberString(currentCoins, true));
    });
}

// --- The labels

void GlobalCoinsUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("coinsUITemplate", &GlobalCoinsUI::coinsUITemplate);
    m.Add("finalPosition", &GlobalCoinsUI::finalPosition).Required();
    m.Add("finalBackupPosition", &GlobalCoinsUI::finalBackupPosition);
    m.Add("defaultPosition", &GlobalCoinsUI::defaultPosition).Required();
    m.Add("alphaCoinsTime", &GlobalCoinsUI::alphaCoinsTime);
}

void GlobalCoinsUI::AddCoinsDefault(int value, int saleCoins, float animationStartDelay,
                                    bool ignoreTimeScale) {
    AddCoins(defaultPosition->Position(), value, saleCoins,
             {.animationStartDelay = animationStartDelay, .ignoreTimeScale = ignoreTimeScale});
}

void GlobalCoinsUI::AddCoins(Vec3 spawnPosition, int value, int saleCoins, const Flight& flight) {
    constexpr float BELOW = 0.5f; // units
    if (value < 1)
        return ZibLog::Error(GetObject().name + " : asking me to add zero coins.");
    CoinManager::Instance()->AddFlying(value);
    Spawn(spawnPosition, value, flight);
    if (saleCoins < 1)
        return;
    CoinManager::Instance()->AddFlying(saleCoins);
    Flight later = flight;
    later.spawnDelay += flight.saleAddSpawnDelay;
    Spawn(spawnPosition - Vec3(0, BELOW, 0), saleCoins, later);
}

Object& GlobalCoinsUI::Destination() const {
    return finalBackupPosition && finalBackupPosition->IsActiveInTree() ? *finalBackupPosition
                                                                        : *finalPosition;
}

/// Fades in, flies, and is gone when it arrives. Its coins count a little earlier, as they reach the purse.
void GlobalCoinsUI::Spawn(Vec3 position, int value, const Flight& flight) {
    constexpr float COUNTED = 0.8f, GONE = 0.9f; // of the flight
    const float rest = std::max(alphaCoinsTime, flight.animationStartDelay), time = flight.animationTime,
                starts = flight.spawnDelay + rest;
    const auto arrived = [value] { CoinManager::Instance()->Arrived(value); };
    Tween().After(starts + COUNTED * time, arrived).SetRealTime(flight.ignoreTimeScale);

    Tween(this)
        .After(flight.spawnDelay,
               [=, this] {
                   Object& label = *coinsUITemplate.Copy(&GetObject());
                   label.SetPosition(position);
                   label.GetBelow<ZibText>(true)->Set(ZibStringLib::getNumberString(value, true));
                   label.GetOrAdd<CanvasGroup>().alpha = 0;
                   Tween(label).Alpha(1, alphaCoinsTime).SetRealTime(flight.ignoreTimeScale);
                   Tween(label)
                       .Move(Destination().Position(), time)
                       .SetEase(Ease::OutExpo)
                       .SetDelay(rest)
                       .SetRealTime(flight.ignoreTimeScale);
                   Tween(label)
                       .Alpha(0, std::max(alphaCoinsTime, time / 2))
                       .SetDelay(rest + time / 2)
                       .SetRealTime(flight.ignoreTimeScale);
                   Tween(label)
                       .After(rest + GONE * time, [gone = Ref<Object>(&label)] { gone->Destroy(); })
                       .SetRealTime(flight.ignoreTimeScale);
               })
        .SetRealTime(flight.ignoreTimeScale);
}

} // namespace orbrush
