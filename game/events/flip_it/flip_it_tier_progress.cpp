#include "game/events/flip_it/flip_it_tier_progress.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/ui/layout_element.h"
#include "game/events/flip_it/flip_it_run.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<FlipItTier> TIER("FlipItTier");
const ComponentName<FlipItTierProgress> PROGRESS("FlipItTierProgress");
} // namespace

void FlipItTier::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItTier, tierNum, layoutElement, finished, current, upcoming);
}

void FlipItTier::SetTier(int tier, int currentTier) {
    constexpr float WIDTH = 90, CURRENT_WIDTH = 150;
    tierNum->Set(std::to_string(tier));
    layoutElement->preferredWidth = tier == currentTier ? CURRENT_WIDTH : WIDTH;
    finished->SetActive(tier < currentTier);
    current->SetActive(tier == currentTier);
    upcoming->SetActive(tier > currentTier);
}

void FlipItTierProgress::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItTierProgress, tierItem, parent);
}

/// The last place is the grand prize's, which stands beside them.
void FlipItTierProgress::ShowProgress(int currentTier) {
    constexpr float STEP = 120, MOVE_TIME = 1;
    while (int(flipItTiers.size()) < FlipItRun::MAX_TIER - 1) {
        const Ref<Object> made = tierItem->Copy(&*parent);
        made->SetActive(true);
        flipItTiers.push_back(made->Get<FlipItTier>());
    }
    for (size_t i = 0; i < flipItTiers.size(); ++i)
        flipItTiers[i]->SetTier(int(i) + 1, currentTier);
    Tween(parent).MoveLocal(Axis::X, -STEP * float(currentTier), MOVE_TIME).SetEase(Ease::OutQuad);
}

} // namespace orbrush
