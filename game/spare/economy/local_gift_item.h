#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ClipPlayer;

/// Shows in the bonus world whether the gift for playing on is ready. Elsewhere it isn't seen.
class LocalGiftItem final : public Component {
public:
    Ref<Object> image, fallbackIcon; // while it is ready, and while not
    Ref<ClipPlayer> animation;       // while it is ready

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    static bool IsReady();
    void Show();
    bool isGiftReady = false;
};

} // namespace orbrush
