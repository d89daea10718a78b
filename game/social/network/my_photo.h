#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class AvatarSetter;
class ZibText;

/// The player's own face, as chosen, in a golden ring for members.
class MyPhotoImage final : public Component {
public:
    Ref<::orbrush::AvatarSetter> AvatarSetter;
    Ref<Object> goldenImage; // none where something else tells it

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void UpdateAvtaarImage(int id);
};

/// Beside it: tells how far the player has come, and signs in to the social network. Gone are the clicks of
/// who has done that.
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
