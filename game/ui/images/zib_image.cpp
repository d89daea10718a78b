/*
 * Sets and reads an object's picture through its Image or SpriteRenderer, and builds on that a
 * blinker that steps through a list. While enabled, the blinker is registered for ticks under
 * updateId, and each tick shows the next picture.
 */
#include "game/ui/images/zib_image.h"

#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "game/core/log.h"
#include "game/core/update_manager.h"

namespace orbrush {
namespace {
const ComponentName<ZibImage> ZIB_IMAGE("ZibImage");
const ComponentName<ImageBlinker> IMAGE_BLINKER("ImageBlinker");
} // namespace

void ZibImage::OnCreated() {
    img = GetObject().Get<Image>();
    sr = GetObject().Get<SpriteRenderer>();
    if (!img && !sr) {
        ZibLog::Error(GetObject().name + "  must have image or sprite");
        SetEnabled(false);
    }
}

void ZibImage::Set(const Picture& sprite) {
    if (img)
        img->sprite = sprite;
    if (sr)
        sr->sprite = sprite;
}

Picture ZibImage::Get() const {
    // With both present, Set writes to both but the Image is the one read.
    return img ? img->sprite : sr ? sr->sprite : Picture();
}

void ImageBlinker::Describe(Members& members) {
    ZibImage::Describe(members);
    ORBRUSH_MEMBERS(members, ImageBlinker, images, blinkTime);
}

void ImageBlinker::TakeSeat() {
    // The old registration ends first, so that a new blinkTime replaces it and doesn't add a
    // second tick.
    updateId = ZibUpdateManager::DeRegister(updateId);
    updateId = ZibUpdateManager::Register(this, blinkTime, true);
}

void ImageBlinker::UpdateBlinkTime(float time) {
    blinkTime = time;
    TakeSeat();
}

void ImageBlinker::CopyFrom(const ImageBlinker& blinker) {
    images = blinker.images;
    UpdateBlinkTime(blinker.blinkTime);
}

int ImageBlinker::IncrementCount() {
    ++count;
    // With 3 pictures, 2 becomes 3 and wraps to 0; this also brings the count back in range after
    // the list has shrunk.
    if (!images.empty())
        count %= int(images.size());
    return count;
}

void ImageBlinker::OnEnabled() {
    count = 0;
    TakeSeat();
}

void ImageBlinker::OnDisabled() {
    updateId = ZibUpdateManager::DeRegister(updateId);
}

void ImageBlinker::ZibUpdateTick() {
    // The count moves first, so the first tick after enabling shows images[1] if there are
    // several.
    if (!images.empty())
        Set(images[size_t(IncrementCount())]);
}

} // namespace orbrush
