#include "game/players/customization_data.h"

#include "game/core/log.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

struct Catalogue {
    CustomizationData data =
        ZibJsonConvert::ReadResource<CustomizationData>("settings/CustomizationData.json")
            .value_or(CustomizationData());
};

} // namespace

void ProfileFrameData::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, ProfileFrameData, id, uniqueid, coinsCost, templateObj, nameBgColor);
}

void AvatarInfo::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, AvatarInfo, id, uniqueid);
}

void CustomizationData::Describe(Members& m) {
    ORBRUSH_MEMBERS(m, CustomizationData, FramesData, FreeAvatars);
}

const CustomizationData& CustomizationData::Instance() {
    return App().Service<Catalogue>().data;
}

const ProfileFrameData& CustomizationData::GetFrameData(int frameId) const {
    const auto found = std::ranges::find(FramesData, frameId, &ProfileFrameData::uniqueid);
    if (found != FramesData.end())
        return *found;
    static const ProfileFrameData NONE;
    if (FramesData.empty()) {
        ZibLog::Error("Profile Frames list is empty, so assigning default");
        return NONE;
    }
    ZibLog::Error("Could not find selectedFrame from id :" + std::to_string(frameId) +
                  ", so assigning first frame from list");
    return FramesData.front();
}

} // namespace orbrush
