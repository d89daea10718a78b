#include "game/players/player_info.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/clip_player.h"
#include "game/core/extensions.h"
#include "game/core/store/setting.h"
#include "game/core/string_lib.h"
#include "game/economy/gifts/move_me.h"
#include "game/players/player_card.h"
#include "game/players/profile_handler.h"
#include "game/progress/level_player_prefs.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<PlayerInfo> PLAYER_INFO("PlayerInfo");
constexpr float GLITTER_TIME = 3; // seconds
} // namespace

void PlayerInfo::Describe(Members& m) {
    Component::Describe(m);
    m.Add("nameTxt", &PlayerInfo::nameTxt).Required();
    m.Add("starsTxt", &PlayerInfo::starsTxt);
    m.Add("flagIcon", &PlayerInfo::flagIcon).Required();
    m.Add("CountryName", &PlayerInfo::CountryName);
    m.Add("face", &PlayerInfo::face).Required();
}

void PlayerInfo::OnEnabled() {
    ZibSetting::Instance()->OnAvtaarNameUpdate.Add(this, &PlayerInfo::ShowName);
    ZibSetting::Instance()->OnFlagUpdate.Add(this, &PlayerInfo::ShowFlag);
    const Ref<ProfileHandler> profile = ProfileHandler::Instance();
    profile->picture = face;
    profile->OnFrameUpdate.Add(this, &PlayerInfo::Cheer);
    ZibSetting::Instance()->OnAvtaarIconIdUpdate.Add(this, &PlayerInfo::Cheer);
    ShowName(profile->GetCard().name);
    ShowFlag(profile->GetCard().country);
    if (starsTxt)
        starsTxt->Set(ZibStringLib::getNumberString(LevelPlayerPrefs::GetTotalStars()));
}

void PlayerInfo::OnDisabled() {
    if (ZibSetting::HasInstance()) {
        ZibSetting::Instance()->OnAvtaarIconIdUpdate.Remove(this, &PlayerInfo::Cheer);
        ZibSetting::Instance()->OnAvtaarNameUpdate.Remove(this, &PlayerInfo::ShowName);
        ZibSetting::Instance()->OnFlagUpdate.Remove(this, &PlayerInfo::ShowFlag);
    }
    if (!ProfileHandler::HasInstance())
        return;
    ProfileHandler::Instance()->OnFrameUpdate.Remove(this, &PlayerInfo::Cheer);
    if (ProfileHandler::Instance()->picture == face)
        ProfileHandler::Instance()->picture = nullptr;
}

/// The new look is seen to arrive.
void PlayerInfo::Cheer(int) {
    if (const Ref<ClipPlayer> swell = face->Get<ClipPlayer>())
        swell->Play();
    SpawnEffect(ObjectTemplate("rewards/Arrival"), *face, GLITTER_TIME);
}

void PlayerInfo::ShowName(const std::string& name) {
    nameTxt->Set(name);
}

void PlayerInfo::ShowFlag(const std::string& country) {
    flagIcon->sprite = ZibExtensions::GetFlag(country);
    if (CountryName)
        CountryName->Set(country == "Country" ? "" : country); // who has chosen none
}

} // namespace orbrush
