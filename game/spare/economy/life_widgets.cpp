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
    ORBRUSH_MEMBERS(m, LifeCounter, label, spawner, showTotal);
}

void LifeTimer::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, LifeTimer, lifeCountText, lifeTimerText, heartIcon, infiniteImg, normalIcon,
                    infiniteIcon);
}

} // namespace orbrush
