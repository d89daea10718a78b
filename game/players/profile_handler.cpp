#include "game/players/profile_handler.h"

#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/setting.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/players/avatar_setter.h"
#include "game/players/customization_data.h"
#include "game/players/player_card.h"
#include "game/players/profile_frame_setter.h"

#include <algorithm>

namespace orbrush {

void ProfileServerData::ProfileItemServerData::Describe(Members& m) {
    m.Add("uI", &ProfileItemServerData::uI);
    m.Add("sI", &ProfileItemServerData::sI);
}

void ProfileServerData::Describe(Members& m) {
    m.Add("fD", &ProfileServerData::fD);
    m.Add("Face", &ProfileServerData::face).LeaveOutWhenEmpty();
}

void ProfileHandler::ProfileItemData::Describe(Members& m) {
    m.Add("unlockedItems", &ProfileItemData::unlockedItems);
    m.Add("selectedItem", &ProfileItemData::selectedItem);
}

void ProfileHandler::ProfileData::Describe(Members& m) {
    m.Add("avtarData", &ProfileData::avtarData);
    m.Add("frameData", &ProfileData::frameData);
    m.Add("isFaceUnchosen", &ProfileData::isFaceUnchosen);
}

bool ProfileHandler::ProfileItemData::IsItemUnlocked(int id) const {
    return std::ranges::find(unlockedItems, id) != unlockedItems.end();
}

void ProfileHandler::Init() {
    const bool isNewDevice = !App().obscuredStore->HasKey(PP_KEY);
    data = ZibJsonConvert::DeserializeObscuredPrefs<ProfileData>(PP_KEY);
    const Ref<ZibSetting> settings = ZibSetting::Instance(); // where each face on the screen looks
    settings->OnAvtaarIconIdUpdate.Add(this, &ProfileHandler::OnAvatarChosen);
    data.avtarData.selectedItem = settings->userSetting.AvtaarId;
    data.isFaceUnchosen |= isNewDevice;
    SaveData();
    const auto own = [](GiftType type, void (ProfileHandler::*unlock)(int), Picture (*pictureOf)(int)) {
        GiftKind::Add(type,
                      {.take =
                           [unlock](const GiftReward& gift) {
                               (*Instance().*unlock)(gift.CustomItemId);
                               return true;
                           },
                       .look = [pictureOf](const GiftReward& gift) { return pictureOf(gift.CustomItemId); },
                       .way =
                           [](const GiftUI&) {
                               return GiftWay{{}, Instance()->picture};
                           }});
    };
    own(GiftType::AVATAR, &ProfileHandler::SetUnlockedAvtar, AvatarSetter::PictureOf);
    own(GiftType::PROFILE_FRAME, &ProfileHandler::SetUnlockedFrame, ProfileFrameSetter::PictureOf);
}

// --- What was chosen

void ProfileHandler::SetSelectedAvtar(int id) {
    ZibSetting::Instance()->userSetting.SetAvtaarIconId(id);
    ZibSetting::Instance()->SaveSetting();
}

void ProfileHandler::OnAvatarChosen(int id) {
    data.avtarData.selectedItem = id;
    data.isFaceUnchosen = false;
    SaveData();
}

void ProfileHandler::SetSelectedFrame(int id) {
    data.frameData.selectedItem = id;
    SaveData();
    OnFrameUpdate(GetWornFrame());
}

int ProfileHandler::GetWornFrame() const {
    return IsFrameUnlocked(GetSelectedFrame()) ? GetSelectedFrame() : CustomizationData::NO_FRAME;
}

PlayerCard ProfileHandler::GetCard() const {
    ZibSetting::UserSetting& settings = ZibSetting::Instance()->userSetting;
    return {.name = settings.GetAvtaarName(),
            .face = settings.AvtaarId,
            .frame = GetWornFrame(),
            .country = settings.GetAvtaarCountry()};
}

// --- What the player has

void ProfileHandler::Unlock(CustomTabs kind, int id) {
    ProfileItemData& items = kind == CustomTabs::Avatar ? data.avtarData : data.frameData;
    if (items.IsItemUnlocked(id))
        return;
    items.unlockedItems.push_back(id);
    App().obscuredStore->Together([&] { // with the mark that it is new
        SaveData();
        NewItemUnlocked(kind, id);
    });
    if (kind == CustomTabs::Frames && id == GetSelectedFrame())
        OnFrameUpdate(id);
}

void ProfileHandler::SaveData() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, data);
}

// --- Other devices

ProfileServerData ProfileHandler::DataForServer() const {
    ProfileServerData known{{data.frameData.unlockedItems, data.frameData.selectedItem}, GetSelectedAvtar()};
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
    const std::vector<AvatarInfo>& faces = CustomizationData::Instance().FreeAvatars;
    if (data.isFaceUnchosen && serverData.face &&
        std::ranges::find(faces, *serverData.face, &AvatarInfo::uniqueid) != faces.end()) {
        SetSelectedAvtar(*serverData.face);
        data.isFaceUnchosen = true; // the next one, too
    }
    SaveData();
    OnFrameUpdate(GetWornFrame());
}

} // namespace orbrush
