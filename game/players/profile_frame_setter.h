#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class Image;

/// Shows a frame of CustomizationData's on the Image or SpriteRenderer beside it, which lies over a face: the
/// template "players/Frame". Nothing for CustomizationData::NO_FRAME.
class ProfileFrameSetter final : public Component {
public:
    Ref<Object> face;                   // a little smaller within a frame, so that both need less room
    std::vector<Ref<Image>> baseImages; // take on the colour that goes with it
    bool isStill = false;               // nothing moves on it

    void SetFrameFromId(int frameId);
    static Picture PictureOf(int frameId);
    static void Describe(Members& members);

private:
    int itemId = -2; // what is shown; nothing was chosen yet
};

} // namespace orbrush
