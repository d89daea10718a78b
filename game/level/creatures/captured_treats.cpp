#include "game/level/creatures/captured_treats.h"

#include "engine/app/application.h"
#include "engine/motion/path.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/level/characters/hungry_bird.h"

namespace orbrush {
namespace {

const ComponentName<CapturedFoodItem> CAPTURED_FOOD_ITEM("CapturedFoodItem");
const ComponentName<CapturedFishItem> CAPTURED_FISH_ITEM("CapturedFishItem");

constexpr float SEEN_TIME = 1;                 // before it sets off
constexpr float EATEN = 0.6f, EAT_TIME = 0.5f; // it becomes smaller while it arrives

} // namespace

EnumNames NamesOf(FoodTheme) {
    return {{"None", -1}, {"CupCake", 0}, {"Donut", 1}, {"Muffin", 2}};
}

// --- Food

void CapturedFoodItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, CapturedFoodItem, me, FlyDuration, FlyCurve);
}

Routine CapturedFoodItem::Fly() {
    co_await Seconds(SEEN_TIME);
    FoodDropped();
    const Vec2 target = EndTransform->Position().XY();
    const Vec2 bend{App().random.Range(1.0f, 3.0f), 0};
    Tween(this)
        .Move(Path::Bezier(GetObject().Position(), target + bend, target, target), FlyDuration)
        .SetEase(FlyCurve)
        .OnComplete([this] { GetObject().Destroy(); });
    co_await Seconds(0.5f);
    Tween(this).Scale(EATEN, EAT_TIME);
}

// --- Fish

Routine CapturedFishItem::Fly() {
    constexpr float FLIGHT = 1.5f;
    co_await Seconds(SEEN_TIME);
    eater->Eat();
    Tween(this).Move(eater->FeedingPoint->Position(), FLIGHT).OnComplete([this] { GetObject().Destroy(); });
    co_await Seconds(FLIGHT - EAT_TIME);
    Tween(this).Scale(EATEN, EAT_TIME);
}

} // namespace orbrush
