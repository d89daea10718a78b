#include "game/spare/economy/life_widgets.h"

namespace orbrush {
namespace {
const ComponentName<LifeCounter> LIFE_COUNTER("LifeCounter");
const ComponentName<LifeTimer> LIFE_TIMER("LifeTimer");
const ComponentName<LifePurchasedButton> LIFE_PURCHASED_BUTTON("LifePurchasedButton");
const ComponentName<MaxLifeCounter> MAX_LIFE_COUNTER("MaxLifeCounter");
} // namespace

void LifeCounter::Describe(Members& m) {
    Component::Describe(m);
    m.Add("label", &LifeCounter::label);
    m.Add("spawner", &LifeCounter::spawner);
    m.Add("showTotal", &LifeCounter::showTotal);
}

void LifeTimer::Describe(Members& m) {
    Component::Describe(m);
    m.Add("lifeCountText", &LifeTimer::lifeCountText);
    m.Add("lifeTimerText", &LifeTimer::lifeTimerText);
    m.Add("heartIcon", &LifeTimer::heartIcon);
    m.Add("infiniteImg", &LifeTimer::infiniteImg);
    m.Add("normalIcon", &LifeTimer::normalIcon);
    m.Add("infiniteIcon", &LifeTimer::infiniteIcon);
}

} // namespace orbrush
