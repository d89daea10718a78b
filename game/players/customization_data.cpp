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
    m.Add("id", &ProfileFrameData::id);
    m.Add("uniqueid", &ProfileFrameData::uniqueid);
    m.Add("coinsCost", &ProfileFrameData::coinsCost);
    m.Add("templateObj", &ProfileFrameData::templateObj);
    m.Add("nameBgColor", &ProfileFrameData::nameBgColor);
}

void AvatarInfo::Describe(Members& m) {
    m.Add("id", &AvatarInfo::id);
    m.Add("uniqueid", &AvatarInfo::uniqueid);
}

void CustomizationData::Describe(Members& m) {
    m.Add("FramesData", &CustomizationData::FramesData);
    m.Add("FreeAvatars", &CustomizationData::FreeAvatars);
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
