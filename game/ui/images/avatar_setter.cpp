/*
 * Turns a number into a picture name and puts that picture on the object's Image or, when it has
 * none, on its SpriteRenderer, so one of the two must be there.
 */
#include "game/ui/images/avatar_setter.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

namespace orbrush {
namespace {

const ComponentName<AvatarSetter> AVATAR_SETTER("AvatarSetter");

std::string FaceOf(int avatarId) {
    return "faces/" + std::to_string(avatarId);
}

} // namespace

/// Saves and other players may name one that this version doesn't have.
void AvatarSetter::SetIconFromId(int avatarId) {
    const bool isKnown = App().pictures->Has(FaceOf(avatarId));
    // If there is no faces/99, number 99 shows faces/0.
    const Picture face = App().pictures->Find(FaceOf(isKnown ? avatarId : 0));
    if (const Ref<Image> image = GetObject().Get<Image>())
        image->sprite = face;
    else
        GetObject().Get<SpriteRenderer>()->sprite = face;
}

} // namespace orbrush
