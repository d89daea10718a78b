#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class ZibText;

/// Beside the player's face: tells how far they have come, and signs in to the social network. Gone are the
/// clicks of who has done that.
class MyPhotoButton final : public ZibButtonInteractable {
public:
    Ref<ZibText> maxLevelText;
    Ref<Object> invitation; // asks to sign in

    void OnEnabled() override;
    void OnDisabled() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    void Check();
};

} // namespace orbrush
