#include "game/promo/cross_promo_popup.h"

#include "engine/draw/image.h"
#include "game/core/library_setting.h"
#include "game/core/net/addresses.h"
#include "game/core/net/download_image.h"
#include "game/core/random.h"
#include "game/economy/buy_dialog.h"
#include "game/promo/app_install_checker.h"
#include "game/promo/promo_report.h"
#include "game/services/reports/report_names.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {
const ComponentName<CrossPromoUI> CROSS_PROMO_UI("CrossPromoUI");
const ComponentName<CrossPromoPopUp> CROSS_PROMO_POP_UP("CrossPromoPopUp");
} // namespace

EnumNames NamesOf(CrossPromoLocation) {
    return {{"Default", 0}, {"GameWin", 1}, {"MapBottom", 2}};
}

std::string FileNameOf(const std::string& url) {
    return url.substr(url.rfind('/') + 1);
}

// --- The pop-up

void CrossPromoUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, CrossPromoUI, titleTxt, descriptionTxt, myPromoTxt, img, footer);
    m.Operation("Close", &CrossPromoUI::Close);
    m.Operation("Click", &CrossPromoUI::Click);
}

void CrossPromoUI::Show(const PromoApp& app, ZibPivot pivot, CrossPromoLocation location) {
    myApp = app;
    myLocation = location;
    ShowTexts();
    img->overrideSprite = {}; // the template's serves until the game's own is here
    interstitialUrl = AppInstallChecker::Instance()->GetLowestViewed(app.interstitialUrls);
    if (!interstitialUrl.empty())
        DownloadImage::Instance()->DownloadValid(
            interstitialUrl, [self = Ref<CrossPromoUI>(this), url = interstitialUrl](const Picture& picture) {
                if (self && self->interstitialUrl == url)
                    self->ShowPicture(picture);
            });
    if (!ZibExtensions::IsNone(pivot))
        GetObject().SetPivot(ZibExtensions::ToVector2(pivot));
    footer->GetObject().SetActive(false);
    GetObject().Get<PlaneTweener>()->Show([footer = footer] {
        if (footer)
            footer->Show();
    });
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->CreatePlayAudioObject(sounds->sfxUI.crossPromoEffect);
}

/// The makers describe their games in English only.
void CrossPromoUI::ShowTexts() {
    const bool isEnglish = TextStrings::Instance()->IsEnglish();
    titleTxt->Set(isEnglish ? myApp->name
                            : TextStrings::Get(ZibRandom::pickRandom(rowIds::ID_UNLOCKED, rowIds::ID_AWARDED,
                                                                     rowIds::ID_YOU_WIN)));
    descriptionTxt->Set(isEnglish ? myApp->description : myApp->name);
    myPromoTxt->Set(TextStrings::Get(
        ZibRandom::pickRandom(rowIds::ID_NEWAPP_1, rowIds::ID_NEWAPP_2, rowIds::ID_NEWAPP_3)));
}

void CrossPromoUI::ShowPicture(const Picture& picture) {
    AppInstallChecker::Instance()->Viewed(interstitialUrl);
    img->overrideSprite = picture;
}

void CrossPromoUI::Close() {
    footer->CloseDisable();
    GetObject().Get<PlaneTweener>()->Close([self = Ref<CrossPromoUI>(this)] {
        if (self)
            self->img->overrideSprite = {}; // it is large
    });
}

void CrossPromoUI::Click() {
    if (!myApp)
        return;
    if (!interstitialUrl.empty())
        SendCrossPromoClickHit(myApp->name, Constants::Analytics::Ads::INTERSTITIAL,
                               FileNameOf(interstitialUrl),
                               myLocation == CrossPromoLocation::MapBottom ? "MapScene_Page_BottomButton"
                                                                           : "MapScene_Page_EventButton",
                               "Default");
    CrossPromoPopUp::OpenApp(*myApp);
}

// --- Who opens it

void CrossPromoPopUp::Show(const PromoApp& app, ZibPivot pivot, CrossPromoLocation location) {
    PopUps::Show(PopUpAssetLoader::GetCrossPromoPopUp())->Get<CrossPromoUI>()->Show(app, pivot, location);
}

std::string CrossPromoPopUp::GetGoogleStoreUrl(const std::string& path, const std::string& toApp,
                                               const std::string& fromApp) {
    const std::string url = path + "?id=" + toApp +
                            "&referrer=utm_source%3Dorbrush%26utm_medium%3Dinappcross%26utm_campaign%3D" +
                            fromApp;
    ZibLog::Info("Store Url = " + url);
    return url;
}

void CrossPromoPopUp::OpenApp(const PromoApp& app) {
    if (BuyDialog::Instance()->ShowEnableInternet())
        return;
    std::vector<std::string> pages;
    if (ZibLibSetting::IsAmazon() && !app.amazonPackage.empty())
        for (const std::string& page : Addresses::Get().gamePagesAmazon)
            pages.push_back(page + "?p=" + app.amazonPackage);
    for (const std::string& page : Addresses::Get().gamePages)
        pages.push_back(GetGoogleStoreUrl(page, app.package, Communicator::PACKAGE));
    for (const std::string& page : pages)
        if (App().Service<Browser>().Open(page))
            return;
}

} // namespace orbrush
