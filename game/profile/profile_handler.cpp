#include "game/profile/profile_handler.h"

#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/economy/gift_ui.h"

#include <algorithm>

namespace orbrush {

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

void ProfileHandler::Unlock(ProfileItemData& items, int id) {
    if (items.IsItemUnlocked(id))
        return;
    items.unlockedItems.push_back(id);
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, data);
}

} // namespace orbrush
