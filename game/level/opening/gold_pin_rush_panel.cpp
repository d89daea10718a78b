#include "game/level/opening/gold_pin_rush_panel.h"

#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/level/boosters/booster_icons.h"
#include "game/progress/gold_pin_rush_handler.h"

namespace orbrush {

static const ComponentName<GoldPinRushPanel> PANEL("GoldPinRushPanel");

void GoldPinRushPanel::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GoldPinRushPanel, boosters, filler);
}

void GoldPinRushPanel::OnEnabled() {
    constexpr float SECONDS = 1;
    Fill(0);
    if (const int steps = GoldPinRushHandler::GetCurrentLevel() + 1; steps > 0)
        Tween(this).Value(0.0f, float(steps), SECONDS, [this](float done) { Fill(done); }).SetRealTime();
}

void GoldPinRushPanel::Fill(float steps) {
    filler->SetValue(steps);
    for (size_t i = 0; i < boosters.size() && steps >= float(i + 1); ++i)
        boosters[i]->ActivateCheck();
}

} // namespace orbrush
