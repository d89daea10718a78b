#include "game/shop/packs/pack_dialog_ui.h"

#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/core/string_lib.h"
#include "game/shop/ads_request.h"
#include "game/shop/packs/pack_theme_controller.h"
#include "game/shop/packs/pack_theme_item.h"
#include "game/shop/sales/sale_widgets.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/countdown_timer.h"

namespace orbrush {

static const ComponentName<PackDialogUI> PACK_DIALOG("ZibPackDialogUI");

void PackDialogUI::Describe(Members& m) {
    IZibDialog::Describe(m);
    ORBRUSH_REQUIRED(m, PackDialogUI, closeBtn, CloseIcon, cancelButtonTimer, bombCount, rainbowCount,
                     oldPriceText, title, buyButton, themedItems);
    m.Add("themeUIController", &PackDialogUI::themeUIController);
    ORBRUSH_REQUIRED(m, PackDialogUI, RemoveAdsBanner, saleFooter);
    m.Operation("ClosePressed", &PackDialogUI::ClosePressed);
}

void PackDialogUI::InitializeBoost(const Content& content) {
    GetObject().SetActive(true);
    otherwise = content.otherwise;
    Offer(*buyButton, content.buttonsText);
    bombCount->Set("x" + ZibStringLib::getNumberString(content.toReward.Bomb, true));
    rainbowCount->Set("x" + ZibStringLib::getNumberString(content.toReward.Colorful, true));
    SetPivot(content.pivot);
    ShowOldPrice(content.buttonsText.text);
    SetTheme(content.theme);
    LockCloseButton(!SeasonalPackManager::IsPackSeen(content.theme));
    SeasonalPackManager::SetPackSeen(content.theme);
}

/// Most of the time the pack is a bargain, for some minutes.
void PackDialogUI::ShowOldPrice(const std::string& price) {
    constexpr float CHANCE = 80;
    oldPriceText->GetObject().GetParent()->SetActive(false);
    saleFooter->GetObject().SetActive(false);
    if (!ZibRandom::getRandomWeightageBool(CHANCE))
        return tweener->Show();
    RemoveAdsBanner->SetActive(false);
    const std::string oldPrice = ZibStringLib::GetNewPrice(price, ZibRandom::pickRandom(2.0f, 2.0f, 3.0f));
    oldPriceText->Set(oldPrice);
    oldPriceText->GetObject().GetParent()->SetActive(oldPrice != price);
    tweener->Show([footer = saleFooter] { footer->StartCounter(); });
}

void PackDialogUI::SetTheme(SeasonalPackManager::PackType theme) {
    CurrentPackTheme = theme;
    const rowIds name = theme == SeasonalPackManager::PREMIUM     ? rowIds::ID_PREMIUM_PACK
                        : theme == SeasonalPackManager::CHRISTMAS ? rowIds::ID_CHRISTMAS_PACK
                                                                  : rowIds::ID_WELCOME_PACK;
    title->Set(TextStrings::Get(name));
    for (const Ref<PackThemeItem>& item : themedItems)
        item->SetTheme(theme);
    for (const Ref<PackThemeUIController>& part : themeUIController)
        part->SetTheme(theme);
}

void PackDialogUI::ClosePressed() {
    if (CurrentPackTheme == SeasonalPackManager::WELCOME)
        ShowAdsRequestUI::WelcomePackRefused();
    ButtonClicked("");
}

void PackDialogUI::LockCloseButton(bool locked) {
    closeBtn->SetInteractable(!locked);
    CloseIcon->SetActive(!locked);
    cancelButtonTimer->GetObject().SetActive(locked);
    if (locked)
        cancelButtonTimer->StartTimer(Counter, [this] { LockCloseButton(false); });
}

} // namespace orbrush
