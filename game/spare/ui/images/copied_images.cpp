/*
 * Drives an image from another source. AnimatedResourceImages runs a routine from enabling to
 * disabling that shows the next named picture every half second, while LegacyImageToSprite copies
 * the sprite of a hidden renderer in each step.
 */
#include "game/spare/ui/images/copied_images.h"

#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/ui/loaders/resource_loader.h"

namespace orbrush {
namespace {
const ComponentName<AnimatedResourceImages> ANIMATED_RESOURCE_IMAGES("AnimatedResourceImages");
const ComponentName<LegacyImageToSprite> LEGACY_IMAGE_TO_SPRITE("LegacyImageToSprite");
constexpr float SECONDS_A_PICTURE = 0.5f;
} // namespace

void AnimatedResourceImages::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, AnimatedResourceImages, resourcePath, fileNames);
}

void AnimatedResourceImages::OnCreated() {
    myImg = GetObject().Get<Image>();
}

void AnimatedResourceImages::OnEnabled() {
    // An empty list must not get through: Show would read past its end, and Animate would take a
    // remainder by zero.
    if (!resourcePath.empty() && !fileNames.empty())
        StartRoutine(Animate());
}

Routine AnimatedResourceImages::Animate() {
    // With three names the index runs 0, 1, 2, 0; the loop has no end of its own and goes on until
    // OnDisabled stops it.
    for (size_t index = 0;; index = (index + 1) % fileNames.size()) {
        Show(index);
        co_await RealSeconds(SECONDS_A_PICTURE);
    }
}

void AnimatedResourceImages::Show(size_t index) {
    myImg->overrideSprite = ResourceLoader::GetSprite(resourcePath + fileNames[index]);
}

void LegacyImageToSprite::OnStarted() {
    img = GetObject().Get<Image>();
    sr = GetObject().Get<SpriteRenderer>();
    // Keeps the sprite from being drawn twice; the renderer still holds the sprite that OnStep
    // reads.
    sr->SetEnabled(false);
}

void LegacyImageToSprite::OnStep() {
    img->sprite = sr->sprite;
    // While the renderer has no sprite, the image is switched off too.
    img->SetEnabled(bool(sr->sprite));
}

} // namespace orbrush
