#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Shows a player's face on the Image or SpriteRenderer beside it: one of resources/art/faces, by its number.
class AvatarSetter final : public Component {
public:
    void SetIconFromId(int avatarId);
};

} // namespace orbrush
