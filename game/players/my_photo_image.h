#pragma once

#include "engine/object/component.h"

namespace orbrush {

class AvatarSetter;

/// The player's own face, as chosen, in a golden ring for members.
class MyPhotoImage final : public Component {
public:
    Ref<::orbrush::AvatarSetter> AvatarSetter;
    Ref<Object> goldenImage; // none where something else tells it

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void SetFrame();
    void UpdateAvtaarImage(int id);
};

} // namespace orbrush
