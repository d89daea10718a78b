#pragma once

#include "engine/base/color.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

/// A frame around a player's face. Its picture is resources/art/faces/frames/<uniqueid>.
struct ProfileFrameData {
    std::string id;
    int uniqueid = 0;           // by which saves, gifts and other players refer to it
    int coinsCost = 0;          // 0: everybody has it
    ObjectTemplate templateObj; // what moves on it; most have nothing
    Color nameBgColor;          // goes with it, behind the name of whoever wears it
    static void Describe(Members& members);
};

/// A face. Its picture is resources/art/faces/<uniqueid>. They cost nothing.
struct AvatarInfo {
    std::string id;
    int uniqueid = 0;
    static void Describe(Members& members);
};

/// What players can look like: resources/settings/CustomizationData.json, in the order of the shop.
class CustomizationData {
public:
    static constexpr int NO_FRAME = -1;

    static const CustomizationData& Instance();

    std::vector<ProfileFrameData> FramesData;
    std::vector<AvatarInfo> FreeAvatars;

    /// Saves and other players may name a frame that this version doesn't have: then the first one.
    const ProfileFrameData& GetFrameData(int frameId) const;

    static void Describe(Members& members);
};

} // namespace orbrush
