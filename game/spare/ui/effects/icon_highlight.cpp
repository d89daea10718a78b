/*
 * Blends a position, a texture scale and a texture offset between two tuned ends, all by one
 * factor taken from the screen. Each run computes from the members and not from the last result,
 * so repeated runs do not add up.
 */
#include "game/spare/ui/effects/icon_highlight.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/ui/layout/ui_lib.h"

namespace orbrush {
namespace {
const ComponentName<IconHighlightController> ICON_HIGHLIGHT_CONTROLLER("IconHighlightController");
} // namespace

void IconHighlightController::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, IconHighlightController, minTiling, maxTiling, minOffset, maxOffset,
                    minOverlayAnchor, maxOverlayAnchor);
}

void IconHighlightController::OnEnabled() {
    const Ref<Image> image = GetObject().Get<Image>();
    if (!image)
        return;
    // Held between 0 and 1, so that a screen beyond either end takes the values of that end.
    const float length = Clamp(ZibUILib::GetMyLerpResolution(), 0, 1);
    GetObject().SetAnchoredPosition(Lerp(maxOverlayAnchor, minOverlayAnchor, length));
    if (!image->material)
        return;
    // The max value comes first, so 0 gives max and 1 gives min; with the default tilings 0.5
    // gives (-5.94, 9.5).
    image->material->textureScale = Lerp(maxTiling, minTiling, length);
    image->material->textureOffset = Lerp(maxOffset, minOffset, length);
}

} // namespace orbrush
