#include "game/accounts/games/play_games_button.h"

#include "game/accounts/login/social_login_manager.h"
#include "game/core/library_setting.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<GooglePlayGamesButton> PLAY_GAMES_BUTTON("GooglePlayGamesButton");
const ComponentName<GamesMenuPlayer> PLAYER("GamesMenuPlayer");
} // namespace

void GooglePlayGamesButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("googleGamesMenu", &GooglePlayGamesButton::googleGamesMenu).Required();
}

void GooglePlayGamesButton::OnCreated() {
    ZibButtonInteractable::OnCreated();
    if (ZibLibSetting::IsAmazon())
        GetObject().Destroy();
}

void GooglePlayGamesButton::OnClick() {
    ZibButtonInteractable::OnClick();
    googleGamesMenu->Show();
}

void GamesMenuPlayer::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GamesMenuPlayer, player, name);
}

void GamesMenuPlayer::OnEnabled() {
    player->SetActive(SocialLoginManager::Instance()->IsPlayGamesLoggedIn());
    name->Set(SocialLoginManager::Instance()->GetNativeUserName());
}

} // namespace orbrush
