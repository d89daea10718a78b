/*
 * Sets an image to black and fades it out each time its object is enabled.
 */
#include "game/spare/ui/tweens/tween_image_alpha.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

namespace orbrush {
namespace {
const ComponentName<TweenImageAlpha> TWEEN_IMAGE_ALPHA("TweenImageAlpha");
} // namespace

void TweenImageAlpha::OnCreated() {
    img = GetObject().Get<Image>();
}

void TweenImageAlpha::OnEnabled() {
    img->color = {0, 0, 0, 1};
    // This brings the image back to full at once, as an earlier run has left it faded to 0.
    img->FadeTo(1, 0);
    img->FadeTo(0, 3);
}

} // namespace orbrush
