#include "game/shop/show_more.h"

#include "engine/motion/curve.h"
#include "engine/motion/ease.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {
namespace {
const ComponentName<ShopShowMorePacksItem> SHOW_MORE("ShopShowMorePacksItem");
const ComponentName<ShopShowMoreButton> SHOW_MORE_BUTTON("ShopShowMoreButton");
} // namespace

void ShopShowMorePacksItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ShopShowMorePacksItem, vipPack, adPack);
    ORBRUSH_REQUIRED(m, ShopShowMorePacksItem, itemsToActiveOnStart, itemsToActiveOnShowMore);
    m.Operation("OnShowMore", &ShopShowMorePacksItem::OnShowMore);
}

void ShopShowMorePacksItem::OnEnabled() {
    for (const auto* list : {&itemsToActiveOnStart, &itemsToActiveOnShowMore})
        for (const Ref<Object>& pack : *list)
            pack->SetActive(false);
    for (const Ref<Object>& pack : {vipPack, adPack})
        if (pack)
            pack->SetActive(false);
    Show(itemsToActiveOnStart);
}

/// Those that are there already stay, so that the list doesn't jump under the player's finger.
void ShopShowMorePacksItem::Show(const std::vector<Ref<Object>>& packs) {
    std::vector<Ref<Object>> shown;
    if (vipPack && SubscriptionManager::IsGoldenSubscriptionActive())
        shown.push_back(vipPack);
    if (adPack && UnlockManager::IsNPSpecialUser())
        shown.push_back(adPack);
    shown.insert(shown.end(), packs.begin(), packs.end());
    popping.Stop();
    popping = StartRoutine(PopIn(std::move(shown)));
}

Routine ShopShowMorePacksItem::PopIn(std::vector<Ref<Object>> packs) {
    constexpr float GROWING = 0.2f, GAP = 0.15f; // seconds
    co_await Seconds(GROWING);
    for (const Ref<Object>& pack : packs) {
        if (pack->IsActive())
            continue;
        pack->SetActive(true);
        pack->SetLocalScale(0);
        Tween(pack).Scale(1, GROWING).SetEase(Ease::OutBack);
        co_await Seconds(GAP);
    }
}

void ShopShowMoreButton::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("OnShowMore", &ShopShowMoreButton::OnShowMore);
}

} // namespace orbrush
