#include "game/profile/profile_handler.h"

#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/economy/gift_kind.h"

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
    const auto own = [](GiftType type, void (ProfileHandler::*unlock)(int)) {
        GiftKind::Add(type, {.take = [unlock](const GiftReward& gift) {
                          (*Instance().*unlock)(gift.CustomItemId);
                          return true;
                      }});
    };
    own(GiftType::AVATAR, &ProfileHandler::SetUnlockedAvtar);
    own(GiftType::PROFILE_FRAME, &ProfileHandler::SetUnlockedFrame);
}

void ProfileHandler::Unlock(ProfileItemData& items, int id) {
    if (items.IsItemUnlocked(id))
        return;
    items.unlockedItems.push_back(id);
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, data);
}

} // namespace orbrush
