#pragma once

#include "engine/object/object.h"
#include "engine/object/signal.h"

namespace orbrush {

/// The player's icon is another size with a photo in it, which comes with the social network.
class SetMapIconScale : public Component {
public:
    static constexpr float FB_SCALE = 0.27f, NON_FB_SCALE = 0.34f;
    static constexpr float FB_OFFSET = 0.24f, NON_FB_OFFSET = 0.4f; // upwards

    void Check();
    void OnEnabled() override { Check(); }
};

} // namespace orbrush
