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

/// Tells when its object comes near the camera's view, and when it leaves.
class MyCamVisibility : public Component {
public:
    Signal<> VisibilityChanged;
    bool isVisbile = false;

    void Check();
    void ShowMe(bool show);
    void OnStarted() override;

private:
    bool first = true;
};

} // namespace orbrush
