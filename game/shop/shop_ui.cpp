#include "game/shop/shop_ui.h"

#include "engine/ui/scroll_view.h"
#include "game/economy/subscription_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/constants.h"
#include "game/services/reports/report_facts.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/shop/packs/special_pack.h"
#include "game/shop/sales/sale_manager.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<ShopUI> SHOP_UI("ShopUI");

constexpr float TIME_TO_ARRANGE = 0.1f; // seconds, for the list
constexpr float BELOW_AWNING = 88;      // what hangs over the list's upper end

struct OpenShop {
    Ref<ShopUI> shop;
};

} // namespace

void ShopUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ShopUI, myTweener, scrollrect, closeButton, roomForTabs);
    m.Add("coinDestination", &ShopUI::coinDestination);
    ORBRUSH_REQUIRED(m, ShopUI, specialPack, themePackPArent, vipPackParent, christmasLook, showMore,
                     saleCountdown);
    m.Operation("Leave", &ShopUI::Leave);
}

void ShopUI::OnCreated() {
    App().Service<OpenShop>().shop = this;
    ReportFacts::All().shopSource = Source;
    SeasonalPackManager::onThemeChange.Add(this, &ShopUI::ShowThemePack);
    SubscriptionManager::OnSubscriptionExpired.Add(this, &ShopUI::ShowVIPPack);
    BillingManager::ProductAwarded.Add(this, &ShopUI::OnProductAwarded);
}

void ShopUI::ShowVIPPack() {
    const bool isThere =
        SubscriptionManager::CanShowSubscriptionInShop() || SubscriptionManager::IsGoldenSubscriptionActive();
    vipPackParent->SetActive(isThere);
    if (isThere && !vipStore)
        vipStore = PopUpAssetLoader::GetSubscriptionPopUp("SubscriptionStore").Copy(&*vipPackParent);
}

/// Who has just bought the plan needs no more talk of it here.
void ShopUI::OnProductAwarded(const std::string& productId) {
    if (productId == BillingManager::Ids::GOLDEN_SUBSCRIPTION)
        vipPackParent->SetActive(!SubscriptionManager::IsGoldenSubscriptionActive());
}

void ShopUI::ShowThemePack() {
    const SeasonalPackManager& seasons = *SeasonalPackManager::Instance();
    themePackPArent->SetActive(seasons.IsPackLive());
    if (seasons.IsPackLive() && !themePackStore)
        themePackStore = PopUpAssetLoader::GetSpecialThemePopup(seasons.GetThemeName() + "PackStore")
                             .Copy(&*themePackPArent);
}

std::string ShopUI::Source() {
    const Ref<ShopUI> shop = App().Service<OpenShop>().shop;
    return shop && !shop->ShopSource.empty() ? shop->ShopSource : "Shop";
}

void ShopUI::Show(const std::string& source, ZibPivot pivot) {
    const bool isAlone = Constants::Levels::IsGame();
    closeButton->SetActive(source != "mapButton"); // who came by the tab leaves by another one
    roomForTabs->SetActive(!isAlone);
    if (BillingManager::HasInstance() && !BillingManager::IsBillingConnected())
        BillingManager::Instance()->ForceInit();
    ShopSource = source.empty() ? "Shop" : "Shop." + source;
    if (!ZibExtensions::IsNone(pivot))
        GetObject().SetPivot(ZibExtensions::ToVector2(pivot));
    SaleManager::Instance()->SaleViewed();
    specialPack->Initialize();
    ShowThemePack();
    if (!vipStore)
        ShowVIPPack();
    christmasLook->SetActive(SeasonalPackManager::Instance()->IsChristmasLive());
    scrollrect->SetNormalizedPosition({0, 1});
    myTweener->showEffect = isAlone ? TweenMe::FromBottom : TweenMe::None; // the map's pager brings it in
    myTweener->Show();
    if (BaseManager::HasInstance())
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxUI.coinSalePopUp);
    if (source.find("SaleButton") != source.npos)
        Delay(TIME_TO_ARRANGE, [this] { ShowWhatIsOnSale(); });
}

/// Who came for the sale sees at once how long it lasts, and below that all that is on sale.
void ShopUI::ShowWhatIsOnSale() {
    if (showMore->GetObject().IsActive())
        showMore->FireClick();
    scrollrect->SetNormalizedPosition({0, 0}); // from there it comes to the upper end
    scrollrect->Reveal(*saleCountdown, BELOW_AWNING);
}

void ShopUI::Leave() {
    PopupCanvas& host = *PopupCanvas::Instance();
    if (host.storePage)
        return host.storePage->leave();
    myTweener->Close([] {
        PopupCanvas::Instance()->HideStoreUI();
        PopupCanvas::Instance()->StoreLeft();
    });
}

} // namespace orbrush
