#pragma once

#include "engine/object/object.h"
#include "engine/object/signal.h"

namespace orbrush {

/// The player's icon is smaller for who has signed in at the social network.
class SetMapIconScale : public Component {
public:
    static constexpr float FB_SCALE = 0.27f, NON_FB_SCALE = 0.34f;
    static constexpr float FB_OFFSET = 0.24f, NON_FB_OFFSET = 0.4f; // upwards

    void Check();
    void OnCreated() override;
    void OnEnabled() override { Check(); }
};

} // namespace orbrush
