#include "game/promo/app_promo_ad_button.h"

#include "engine/draw/image.h"
#include "game/core/log.h"
#include "game/core/net/download_image.h"
#include "game/economy/unlock_manager.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/promo/app_install_checker.h"
#include "game/promo/promo_report.h"
#include "game/screens/settings/setting_toggle.h"
#include "game/services/adv_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<AppPromoAdButton> APP_PROMO_AD_BUTTON("AppPromoAdButton");

constexpr int CrossPromoteLevelGame = 21;

int GetMinCrossPromoteLevel() {
    return Constants::Levels::IsGame() ? CrossPromoteLevelGame : UnlockManager::CrossPromoteLevelMap;
}

/// Mostly the game's own name.
std::string GetRandomName(const std::string& name) {
    const float draw = App().random.Unit();
    if (draw < 0.75f)
        return name;
    return TextStrings::Get(draw > 0.75f && draw < 0.9f ? rowIds::ID_FREE_GAME : rowIds::ID_NEW_GAME);
}

} // namespace

void AppPromoAdButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    m.Add("img", &AppPromoAdButton::img).Required();
    ORBRUSH_MEMBERS(m, AppPromoAdButton, gameName, backupButton, directAppStore, pivot, location);
}

void AppPromoAdButton::JoinMap() {
    MapRoom::Join({.button = "promo/MapButton", .group = MapGroup::Last, .order = 1});
    ShowAdPopup::Offers().crossPromotion = {
        .isAvailable =
            [] { // by itself only to who sees advertisements: every purchase removes them
                return AdvManager::CanShowAds() && ZibFireConfig::CAN_SHOW_CROSS_PROMO &&
                       AppInstallChecker::Instance()->GetAppToPromote();
            },
        .show = [] { CrossPromoPopUp::Instance()->Show(*AppInstallChecker::Instance()->GetAppToPromote()); }};
}

void AppPromoAdButton::OnCreated() {
    CancelAutoPlayButton::OnCreated();
    if (const Ref<SettingToggle> settings = GetObject().GetAbove<SettingToggle>())
        settings->pageShown.Add(this, &AppPromoAdButton::ShowInSettings);
    Ask();
}

void AppPromoAdButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    if (!downloaded)
        Hide();
}

/// They live as long as the game, so each visit brings another icon.
void AppPromoAdButton::ShowInSettings(bool isMainPage) {
    iconUrl.clear(); // one that is still on its way comes too late
    Hide();
    if (isMainPage)
        Ask();
}

void AppPromoAdButton::Hide() {
    downloaded = false;
    GetObject().SetActive(false);
    if (backupButton)
        backupButton->SetActive(true);
}

void AppPromoAdButton::Ask() {
    if (UnlockManager::MaxLevelUnlocked() < GetMinCrossPromoteLevel())
        return;
    myApp = AppInstallChecker::Instance()->GetAppToPromote();
    if (!myApp)
        return;
    iconUrl = AppInstallChecker::Instance()->GetLowestViewed(myApp->iconUrls);
    if (iconUrl.empty())
        return;
    DownloadImage::Instance()->Download(
        iconUrl, [self = Ref<AppPromoAdButton>(this), url = iconUrl](const Picture& icon) {
            if (icon && self && self->iconUrl == url)
                self->IconDownloaded(icon);
        });
}

void AppPromoAdButton::IconDownloaded(const Picture& icon) {
    AppInstallChecker& apps = *AppInstallChecker::Instance();
    downloaded = true;
    img->sprite = icon;
    if (gameName)
        gameName->Set(GetRandomName(myApp->name));
    if (backupButton)
        backupButton->SetActive(false);
    GetObject().SetActive(true);
    apps.Viewed(iconUrl);
    apps.CacheApp(*myApp);
}

void AppPromoAdButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    if (!myApp) {
        ZibLog::Error("Showing cross promotion icon for null advertisement");
        return AdvManager::ShowRewardedVideo({"AppPromo_Ad_Button"}, nullptr);
    }
    SendCrossPromoClickHit(myApp->name, "Icon", FileNameOf(iconUrl),
                           location == CrossPromoLocation::MapBottom ? "MapScene_BottomButton"
                                                                     : "MapScene_EventButton",
                           "Default");
    if (directAppStore && UnlockManager::MaxLevelUnlocked() > DIRECT_LEVEL)
        CrossPromoPopUp::OpenApp(*myApp);
    else
        CrossPromoPopUp::Instance()->Show(*myApp, pivot, location);
}

} // namespace orbrush
