#include "game/profile/profile_handler.h"

#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/economy/gift_ui.h"

#include <algorithm>

namespace orbrush {

void ProfileServerData::ProfileItemServerData::Describe(Members& m) {
    m.Add("uI", &ProfileItemServerData::uI);
    m.Add("sI", &ProfileItemServerData::sI);
}

void ProfileServerData::Describe(Members& m) {
    m.Add("fD", &ProfileServerData::fD);
}

void ProfileHandler::ProfileItemData::Describe(Members& m) {
    m.Add("unlockedItems", &ProfileItemData::unlockedItems);
    m.Add("selectedItem", &ProfileItemData::selectedItem);
}

void ProfileHandler::ProfileData::Describe(Members& m) {
    m.Add("avtarData", &ProfileData::avtarData);
    m.Add("frameData", &ProfileData::frameData);
}

bool ProfileHandler::ProfileItemData::IsItemUnlocked(int id) const {
    return std::ranges::find(unlockedItems, id) != unlockedItems.end();
}

void ProfileHandler::Init() {
    ProfileData fresh;
    fresh.avtarData.selectedItem = ZibSetting::Instance()->userSetting.AvtaarId;
    data = ZibJsonConvert::DeserializeObscuredPrefs(PP_KEY, fresh);
    const auto own = [](GiftType type, void (ProfileHandler::*unlock)(int), Ref<MoveMe> GiftUI::*mover,
                        Ref<Object> GiftUI::*destination) {
        GiftKind::Add(type, {.take =
                                 [unlock](const GiftReward& gift) {
                                     (*Instance().*unlock)(gift.CustomItemId);
                                     return true;
                                 },
                             .way =
                                 [=](const GiftUI& screen) {
                                     return GiftWay{screen.*mover, screen.*destination};
                                 }});
    };
    own(GiftType::AVATAR, &ProfileHandler::SetUnlockedAvtar, &GiftUI::avatarMover,
        &GiftUI::avatarDestination);
    own(GiftType::PROFILE_FRAME, &ProfileHandler::SetUnlockedFrame, &GiftUI::profileFrameMover,
        &GiftUI::profileFrameDestination);
}

ProfileServerData ProfileHandler::DataForServer() const {
    ProfileServerData known{{data.frameData.unlockedItems, data.frameData.selectedItem}};
    std::ranges::sort(known.fD.uI);
    return known;
}

void ProfileHandler::DataRettrivedFromServer(const ProfileServerData& serverData) {
    ProfileItemData& frames = data.frameData;
    const bool isFirst = frames.unlockedItems.empty();
    for (const int id : serverData.fD.uI)
        if (id >= 0 && id <= HIGHEST_ID && !frames.IsItemUnlocked(id))
            frames.unlockedItems.push_back(id);
    if (isFirst && frames.IsItemUnlocked(serverData.fD.sI))
        frames.selectedItem = serverData.fD.sI;
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, data);
}

void ProfileHandler::Unlock(ProfileItemData& items, int id) {
    if (items.IsItemUnlocked(id))
        return;
    items.unlockedItems.push_back(id);
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, data);
}

} // namespace orbrush
