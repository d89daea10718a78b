#include "game/level/opening/gold_pin_streak.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/progress/gold_pin_rush_handler.h"

namespace orbrush {
namespace {

const ComponentName<GoldPinStreak> GOLD_PIN_STREAK("GoldPinStreak");

constexpr float REACHED[] = {0, 0.35f, 0.65f, 1}; // by the number of powers
constexpr float FILLS = 1, UNREACHED = 0.45f;

} // namespace

void GoldPinStreak::Describe(Members& m) {
    Component::Describe(m);
    m.Add("starParent", &GoldPinStreak::starParent).Required();
    m.Add("filler", &GoldPinStreak::filler).Required();
    m.Add("boosters", &GoldPinStreak::boosters);
    m.Add("checks", &GoldPinStreak::checks);
}

void GoldPinStreak::Show(bool isNewest) {
    starParent->SetActive(!isNewest);
    GetObject().SetActive(isNewest);
    CancelDelays();
    if (!isNewest)
        return;
    const size_t powers = GoldPinRushHandler::GetBoostForCurrentLevel().size();
    filler->SetValue(0);
    filler->SetValue(REACHED[powers], FILLS);
    for (size_t i = 0; i < boosters.size(); ++i) {
        boosters[i]->alpha = UNREACHED;
        checks[i]->SetActive(false);
        if (i < powers)
            Delay(FILLS * REACHED[i + 1] / REACHED[powers], [this, i] {
                boosters[i]->alpha = 1;
                checks[i]->SetActive(true);
            });
    }
}

} // namespace orbrush
