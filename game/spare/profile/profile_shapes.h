#pragma once

#include "engine/object/object.h"

namespace orbrush {

class Image;

/// A player's frame as a rectangle, around whatever its object holds: in the frame's colour, with the round
/// one as a seal at the corner.
class RectangularFrame final : public Component {
public:
    Ref<Image> border, seal;
    int frameId = 0;

    void SetFrameFromId(int id);

    void OnStarted() override { SetFrameFromId(frameId); }
    static void Describe(Members& members);
};

/// All faces that aren't free, as copies of one.
class AvatarShelf final : public Component {
public:
    Ref<Image> face;

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
