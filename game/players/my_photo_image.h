#pragma once

#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class AvatarSetter;
class ProfileFrameSetter;

/// The player's own face, as chosen, in its frame.
class MyPhotoImage final : public Component {
public:
    Ref<::orbrush::AvatarSetter> AvatarSetter;
    Ref<ProfileFrameSetter> frame;                  // none where there is no room for it
    std::vector<Ref<Object>> onlyPlain, onlyFramed; // seen without a frame, and with one
    Ref<Object> goldenImage;                        // seen on members; none where something else tells it

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void SetFrame(int id);
    void ShowMembership();
    void UpdateAvtaarImage(int id);
};

} // namespace orbrush
