#pragma once

#include "game/map/room/map_event_button.h"

#include <string>

namespace orbrush {

class ZibText;

/// The way to the wheels on the left of the map: "Ready", or the time until the next free spin. Its picture
/// tells which wheel waits, a coin or a film what a spin costs meanwhile.
class SpinWheelButton final : public MapEventButton {
public:
    static void JoinMap();
    /// The daily wheel, or the one that was left open. None while there is no map.
    static Ref<Object> ShowSpinWheel(bool isTestSpin = false);

    void OnClick() override;
    void OnStarted() override;

private:
    void Check();
    void ZibUpdate() override { Check(); }
};

/// The same on the gift page: its wheel shines while there is a spin to be had.
class SpinWhellSpecialRewardItem final : public MapEventButton {
public:
    // --- Set in the template
    Ref<Object> card;
    Ref<ZibText> nextSpinTimer;           // goes with its parent
    Ref<Object> spinwheelButton, coinImg; // what shines, and what a spin costs
    Ref<ZibText> price;

    void OnClick() override;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void ZibUpdate() override;
};

} // namespace orbrush
