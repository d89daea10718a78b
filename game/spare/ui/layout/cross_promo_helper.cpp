/*
 * Shows a shared background image if at least one of two offer buttons is active. The check runs
 * once, 0.1 seconds after each enabling, and does not follow later changes of the offers;
 * RequireImage is also open to callers that know better.
 */
#include "game/spare/ui/layout/cross_promo_helper.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<CrossPromoHelper> CROSS_PROMO_HELPER("CrossPromoHelper");
constexpr float CHECK_DELAY = 0.1f; // the offers decide for themselves first

} // namespace

void CrossPromoHelper::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, CrossPromoHelper, appPromoAdButton, winMenuRewardVideoButton, bgImage);
    members.Operation("RequireImage", &CrossPromoHelper::RequireImage);
}

void CrossPromoHelper::OnEnabled() {
    // Drops a check still waiting from an earlier enabling, so that just the latest one runs.
    CancelDelays();
    Delay(CHECK_DELAY, [this] { Check(); });
}

void CrossPromoHelper::Check() {
    RequireImage(appPromoAdButton->IsActive() || winMenuRewardVideoButton->IsActive());
}

void CrossPromoHelper::RequireImage(bool isRequire) {
    bgImage->SetEnabled(isRequire);
}

} // namespace orbrush
