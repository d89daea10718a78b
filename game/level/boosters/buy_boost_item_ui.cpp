#include "game/level/boosters/buy_boost_item_ui.h"

#include "engine/draw/image.h"
#include "engine/object/object.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/item_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<BuyBoostItemUI> BUY_BOOST_ITEM_UI("BuyBoostItemUI");

void BuyBoostItemUI::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("count", &BuyBoostItemUI::count);
    ORBRUSH_REQUIRED(m, BuyBoostItemUI, icon, counterText, costText, redCostText);
    m.Add("infiniteImg", &BuyBoostItemUI::infiniteImg);
}

void BuyBoostItemUI::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    ItemManager::GemsChanged.Add(this, &BuyBoostItemUI::OnGemsChanged);
    OnGemsChanged();
}

int BuyBoostItemUI::GetCost(int perItemCost, int count) {
    const int percent = count < 5 ? 0 : count < 10 ? 5 : 10;
    const int price = int((1 - float(percent) / 100) * float(perItemCost) * float(count));
    return percent > 0 ? price / 5 * 5 : price;
}

bool BuyBoostItemUI::IsFree(BoostType kind) const {
    const int freeCount = Extensions::IsGameplayBoost(kind) ? BoostManager::FREE_INGAME_BOOST_COUNT
                                                            : BoostManager::FREE_PRELEVEL_BOOST_COUNT;
    return count == freeCount && Extensions::IsUnlocked(kind, true);
}

void BuyBoostItemUI::Set(const Picture& picture, int perItemCost, BoostType kind) {
    const bool isFree = IsFree(kind);
    icon->sprite = picture;
    counterText->SetText("x" + std::to_string(count));
    counterText->GetObject().SetActive(!isFree);
    if (infiniteImg)
        infiniteImg->SetActive(isFree);
    myPrice = isFree ? 0 : GetCost(perItemCost, count);
    costText->allowRTL = isFree; // a number reads the same everywhere
    costText->Set(isFree ? TextStrings::Get(rowIds::ID_FREE) : std::to_string(myPrice));
    redCostText->allowRTL = false;
    redCostText->Set(std::to_string(myPrice));
    OnGemsChanged();
}

void BuyBoostItemUI::OnGemsChanged() {
    const bool canPay = ItemManager::Gems() >= myPrice;
    costText->GetObject().SetActive(canPay);
    redCostText->GetObject().SetActive(!canPay);
}

void BuyBoostItemUI::OnClick() {
    ZibButtonInteractable::OnClick();
    Pressed(count, myPrice);
}

} // namespace orbrush
