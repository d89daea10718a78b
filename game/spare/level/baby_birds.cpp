/*
 * Lets out a small bird by joining two copies: a controller that acts, and a look chosen by theme.
 * OnCreated finds the templates below the object where none were set, LookFor chooses among the
 * looks, and SpawnBabyBirdAt copies and joins them. OnCreated has to run first unless both were
 * set by hand, because the templates are used without a check.
 */
#include "game/spare/level/baby_birds.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/kind_names.h"
#include "game/progress/global_data.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<BabyBirdItem> BABY_BIRD_ITEM("BabyBirdItem");
const ComponentName<BabyBirds> BABY_BIRDS("BabyBirds");
} // namespace

void BabyBirdItem::Describe(Members& m) {
    Component::Describe(m);
    m.Add("me", &BabyBirdItem::me);
    m.Add("faceFlyDirection", &BabyBirdItem::faceFlyDirection);
    m.Add("flyAwayBird", &BabyBirdItem::flyAwayBird);
    m.Add("skeleton", &BabyBirdItem::skeleton).Required();
}

void BabyBirds::Describe(Members& m) {
    Component::Describe(m);
    m.Add("babyBirdFaces", &BabyBirds::babyBirdFaces);
    m.Add("babyBird", &BabyBirds::babyBird);
}

void BabyBirds::OnCreated() {
    if (babyBirdFaces.empty())
        babyBirdFaces = GetObject().GetAllBelow<BabyBirdItem>(true);
    if (!babyBird)
        babyBird = GetObject().GetBelow<BabyBirdController>(true);
}

Ref<BabyBirdItem> BabyBirds::LookFor(RescueBirdTheme theme) const {
    if (GlobalData::IsDragonLevel()) {
        std::vector<Ref<BabyBirdItem>> fighters;
        std::ranges::copy_if(babyBirdFaces, std::back_inserter(fighters), [](const Ref<BabyBirdItem>& each) {
            return Extensions::IsDragonBird(each->me);
        });
        // Without any dragon bird among the looks, a dragon level goes on to the usual search by
        // theme.
        if (!fighters.empty())
            return ZibRandom::pickRandom(fighters);
    }
    const auto found =
        std::ranges::find_if(babyBirdFaces, [&](const Ref<BabyBirdItem>& each) { return each->me == theme; });
    if (found != babyBirdFaces.end())
        return *found;
    // A theme that has no look is logged and gets a random one, so the bird still appears. The
    // list must hold at least one look for that.
    ZibLog::Error("No bird found: " + TypeOf<RescueBirdTheme>().Format(&theme));
    return ZibRandom::pickRandom(babyBirdFaces);
}

Ref<BabyBirdController> BabyBirds::SpawnBabyBirdAt(Vec2 position, RescueBirdTheme theme) {
    const Ref<BabyBirdController> bird = babyBird->GetObject().Copy(&GetObject())->Get<BabyBirdController>();
    bird->GetObject().SetPosition(position);
    const Ref<Object> look = LookFor(theme)->GetObject().Copy(&bird->GetObject());
    // The look has to be there before the bird is set up with it, and the bird is made active only
    // after that.
    bird->InitializeForLevel(look->Get<BabyBirdItem>());
    bird->GetObject().SetActive(true);
    return bird;
}

} // namespace orbrush
