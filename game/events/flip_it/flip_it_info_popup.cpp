#include "game/events/flip_it/flip_it_info_popup.h"

#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/events/flip_it/flip_it_manager.h"
#include "game/events/flip_it/flip_it_tier_progress.h"
#include "game/map/map_pop_ups.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {
namespace {
const ComponentName<FlipItInfoPopup> INFO("FlipItInfoPopup");
} // namespace

void FlipItInfoPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItInfoPopup, tweener, tierProgress);
}

void FlipItInfoPopup::Open() {
    MapPopUps::Show(ZibAssetBundleManager::Instance()->GetFlipItPopup("FlipItInfoPopup"));
}

void FlipItInfoPopup::OnEnabled() {
    const FlipItRun* run = FlipItManager::Instance()->Run();
    tierProgress->ShowProgress(run ? run->CurrentTier : 1);
}

} // namespace orbrush
