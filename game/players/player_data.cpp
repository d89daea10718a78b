#include "game/players/player_data.h"

#include "engine/reflect/describe.h"
#include "game/core/store/setting.h"

namespace orbrush {

std::function<bool()>& PlayerData::HasSeasonPass() {
    struct Question {
        std::function<bool()> hasPass = [] { return false; };
    };
    return App().Service<Question>().hasPass;
}

PlayerData PlayerData::GetMyPlayerData() {
    PlayerData mine;
    if (ZibSetting::HasUserSetting()) {
        ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
        mine = {setting.AvtaarId, setting.GetAvtaarName(), false, setting.GetAvtaarCountry()};
    }
    mine.IsSeasonPassPurchased = HasSeasonPass()();
    return mine;
}

void PlayerData::Describe(Members& m) {
    m.Add("AvtaarId", &PlayerData::AvtaarId).LeaveOutWhenEmpty();
    m.Add("Name", &PlayerData::Name).LeaveOutWhenEmpty();
    m.Add("IsSeasonPassPurchased", &PlayerData::IsSeasonPassPurchased).LeaveOutWhenEmpty();
    m.Add("Country", &PlayerData::Country).LeaveOutWhenEmpty();
}

} // namespace orbrush
