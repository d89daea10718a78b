#include "game/players/avatar_setter.h"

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
Picture AvatarSetter::PictureOf(int avatarId) {
    const bool isKnown = App().pictures->Has(FaceOf(avatarId));
    return App().pictures->Find(FaceOf(isKnown ? avatarId : 0));
}

void AvatarSetter::SetPhoto(const Picture& photo) {
    if (const Ref<Image> image = GetObject().Get<Image>())
        image->sprite = photo;
    else
        GetObject().Get<SpriteRenderer>()->sprite = photo;
}

} // namespace orbrush
