#pragma once

#include "engine/object/component.h"
#include "engine/ui/pointer_events.h"
#include "game/core/testers/tester_commands.h"

namespace orbrush {

/// Sits on a button of the console whose command goes on, once in each frame, while the button is held.
class EnableLongPressButton final : public Component, public IPointerDown, public IPointerUp {
public:
    static constexpr float TapDuration = 0.5f, TapDurationFinalIndex = 1; // seconds

    TesterCommands::Command command;

    /// What the button calls when it is let go.
    void Click();

    void OnPointerDown(PointerData&) override;
    void OnPointerUp(PointerData&) override;
    void OnDisabled() override { clicking = false; }
    void OnStep() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    bool IsHeld() const { return totalDownTime >= TapDuration; }
    void RunAgain();

    bool clicking = false;
    float totalDownTime = 0; // real time
    int totalClicks = 0;
};

} // namespace orbrush
