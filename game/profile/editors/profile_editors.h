#pragma once

namespace orbrush {

/// Where players say who they are, over the map. What they choose is in ZibSetting, whose signals tell it to
/// all who show it.
class ProfileEditors {
public:
    static void OpenName();
    static void OpenFlag();
    static void OpenAvatar();
};

} // namespace orbrush
