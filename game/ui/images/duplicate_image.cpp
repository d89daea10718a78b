/*
 * Copies the picture of a reference image at each enabling and each call of Set; in between,
 * changes of the reference are not followed.
 */
#include "game/ui/images/duplicate_image.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<DuplicateImage> DUPLICATE_IMAGE("DuplicateImage");
} // namespace

void DuplicateImage::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DuplicateImage, referenceImage, selfImage);
}

void DuplicateImage::OnEnabled() {
    if (!selfImage)
        selfImage = GetObject().Get<Image>();
    Set();
}

void DuplicateImage::Set() {
    // Without a reference the image keeps what it shows.
    if (!referenceImage)
        return;
    if (referenceImage->overrideSprite)
        selfImage->overrideSprite = referenceImage->overrideSprite;
    else
        selfImage->sprite = referenceImage->sprite;
}

void DuplicateImage::UpdateReferenceImage(const Object& obj) {
    // The new picture appears only with the next Set or enabling.
    referenceImage = obj.Get<Image>();
}

} // namespace orbrush
