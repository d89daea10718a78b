#include "game/themes/christmas.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/economy/bubble_theme_manager.h"
#include "game/economy/buy_dialog.h"
#include "game/level/characters/character_item.h"
#include "game/services/billing/product_ids.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/input/button.h"
#include "game/ui/loaders/spine_loader.h"

namespace orbrush {
namespace {
const ComponentName<ChristmasSpecial> CHRISTMAS_SPECIAL("ChristmasSpecial");
const ComponentName<ChristmasTime> CHRISTMAS_TIME("ChristmasTime");
} // namespace

// --- ChristmasSpecial

void ChristmasSpecial::Describe(Members& m) {
    Component::Describe(m);
    m.Add("giftButtons", &ChristmasSpecial::giftButtons);
    m.Add("skeletonAnimation", &ChristmasSpecial::skeletonAnimation).Required();
}

void ChristmasSpecial::OnCreated() {
    ShowWhileOnSale();
}

void ChristmasSpecial::ShowWhileOnSale() {
    const bool isOnSale = SeasonalPackManager::Instance()->IsChristmasLive();
    GetObject().SetActive(isOnSale);
    if (isOnSale)
        Delay(1, [this] { ShowWhileOnSale(); });
}

void ChristmasSpecial::OnStarted() {
    for (const Ref<ZibButtonInteractable>& button : giftButtons)
        button->AddOnClick([this] { BtnEvent_Gift(); });
    BubbleThemeManager::ThemeChanged.Add(this, &ChristmasSpecial::UpdateCharacterSpine);
    UpdateCharacterSpine();
}

void ChristmasSpecial::UpdateCharacterSpine() {
    const CharacterTheme chosen = BubbleThemeManager::Instance()->charTheme;
    const CharacterTheme shown =
        chosen == CharacterTheme::Random ? CharacterTheme(App().random.Range(1, 8)) : chosen;
    skeletonAnimation->SetFigure(SpineLoader::Instance()->GetSkeletonData(shown));
    skeletonAnimation->Play(CharacterItem::GetWinAnim(chosen), true);
}

void ChristmasSpecial::BtnEvent_Gift() {
    BuyDialog::Instance()->BuyItem(ProductIds::CHRISTMAS_PACK, "", "", false, "MapAdPopup");
}

// --- ChristmasTime

void ChristmasTime::Describe(Members& m) {
    Component::Describe(m);
    m.Add("snowEffects", &ChristmasTime::snowEffects).Required();
}

void ChristmasTime::OnStarted() {
    if (SeasonalPackManager::Instance()->IsChristmas)
        snowEffects->SetActive(true);
    else
        GetObject().Destroy();
}

} // namespace orbrush
