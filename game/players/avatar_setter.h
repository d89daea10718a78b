#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"

namespace orbrush {

/// Shows a player's face on the Image or SpriteRenderer beside it.
class AvatarSetter final : public Component {
public:
    /// One of resources/art/faces, by its number.
    void SetIconFromId(int avatarId) { SetPhoto(PictureOf(avatarId)); }
    static Picture PictureOf(int avatarId);
    /// One of their own, from elsewhere.
    void SetPhoto(const Picture& photo);
};

} // namespace orbrush
