#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Where players say who they are, over the map. What they choose is in ZibSetting, whose signals tell it to
/// all who show it. A player's card that has this component can lead there by touches.
class ProfileChangeView final : public Component {
public:
    static void OpenName();
    static void OpenFlag();
    static void OpenAvatar();

    void ChangeName() { OpenName(); }
    void ChangeFlag() { OpenFlag(); }
    void OnPlayerAvtarEditClick() { OpenAvatar(); }
    static void Describe(Members& members);
};

} // namespace orbrush
