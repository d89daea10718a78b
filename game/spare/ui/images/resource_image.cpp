/*
 * Picks a picture each time a component is enabled. ResourceImage asks the loader for the one at
 * its path and drops it again when disabled; RandomImage draws one from its list and writes it to
 * the image or sprite renderer it found on creation.
 */
#include "game/spare/ui/images/resource_image.h"

#include "engine/draw/image.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/ui/loaders/resource_loader.h"

namespace orbrush {
namespace {
const ComponentName<ResourceImage> RESOURCE_IMAGE("ResourceImage");
const ComponentName<RandomImage> RANDOM_IMAGE("RandomImage");
} // namespace

void ResourceImage::Describe(Members& members) {
    ZibImage::Describe(members);
    ORBRUSH_MEMBERS(members, ResourceImage, path, memory);
}

void ResourceImage::OnCreated() {
    ZibImage::OnCreated();
    if (path.empty())
        ZibLog::Error(GetObject().name + " ResourceImage must have valid path");
}

void ResourceImage::OnEnabled() {
    // Has to be fetched on each enabling, since OnDisabled has cleared the picture.
    Set(ResourceLoader::GetSprite(path));
}

void RandomImage::Describe(Members& members) {
    Component::Describe(members);
    members.Add("images", &RandomImage::images);
}

void RandomImage::OnCreated() {
    img = GetObject().Get<Image>();
    sr = GetObject().Get<SpriteRenderer>();
    if (!img && !sr) {
        // Scene and path are both given, so that the object can be found among others of the same
        // name.
        ZibLog::Error(GetObject().GetScene().name + "/" + GetObject().Path() +
                      " RandomImage must have image or sprite");
        // There is nothing to write a picture to, so the component switches itself off.
        SetEnabled(false);
    }
}

void RandomImage::SetNow() {
    // The image goes first: if the object has both, the renderer keeps the sprite it had.
    if (img)
        img->sprite = ZibRandom::pickRandom(images);
    else if (sr)
        sr->sprite = ZibRandom::pickRandom(images);
    else
        OnCreated();
}

} // namespace orbrush
