/*
 * Hands out sample rewards through the game's own managers, with an operation for each way of
 * presenting them. OnEnabled makes the gift screen and the map gift before an operation can need
 * them, and OnDisabled destroys them again, so they last as long as the page is on.
 */
#include "tools/driver/gallery/gifts_page.h"

#include "game/economy/gifts/gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/map/map_gift_animation.h"
#include "game/spare/economy/flying_coins.h"

namespace orbrush {
namespace {

const ComponentName<GiftsPage> GIFTS_PAGE("GiftsPage");

GiftReward Gift(GiftType type, int quantity = 1) {
    // Marks the sample with the Testing reason, the same that One gives for its gems.
    return GiftReward(type, quantity, ReasonLabel::Testing);
}

} // namespace

void GiftsPage::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("One", &GiftsPage::One);
    m.Operation("Fan", &GiftsPage::Fan);
    m.Operation("Sequence", &GiftsPage::Sequence);
    m.Operation("Burst", &GiftsPage::Burst);
    m.Operation("Box", &GiftsPage::Box);
    m.Operation("Amounts", &GiftsPage::Amounts);
}

void GiftsPage::OnEnabled() {
    ItemManager::Instance();
    // Made without naming a parent, unlike the pages on the gallery's stage, so OnDisabled has to
    // remove both by hand.
    giftScreen = App().templates.Make("rewards/GiftUI");
    mapGift = App().templates.Make("rewards/MapGift");
}

void GiftsPage::OnDisabled() {
    // The fields keep their references after this; the next OnEnabled overwrites them with new
    // objects.
    for (const Ref<Object>& made : {giftScreen, mapGift})
        if (made)
            made->Destroy();
}

void GiftsPage::One() {
    GiftManager::Instance()->AddGems(25, ReasonLabel::Testing);
}

void GiftsPage::Fan() {
    GiftManager::Instance()->GiveGifts(
        {Gift(GiftType::GEMS, 50), Gift(GiftType::BOMB), Gift(GiftType::COLORFUL, 2)});
}

void GiftsPage::Sequence() {
    // Besides the gifts, the sequence takes a position, for which the page passes its own.
    GiftManager::Instance()->GiveGiftInSequence(
        {Gift(GiftType::THUNDER), Gift(GiftType::FIREBALL), Gift(GiftType::GEMS, 10)}, GetObject().Position(),
        1.2f);
}

void GiftsPage::Burst() {
    GiftManager::Instance()->GiveGiftsInBurst({Gift(GiftType::GEMS, 100), Gift(GiftType::BOMB, 3),
                                               Gift(GiftType::COLORFUL, 2), Gift(GiftType::THUNDER),
                                               Gift(GiftType::FIREBALL, 2)});
}

void GiftsPage::Box() {
    MapGiftAnimation::Instance()->StartGiftAnimation(Gift(GiftType::BOMB, 2), nullptr);
}

/// As if they had been bought while a sale runs.
void GiftsPage::Amounts() {
    GlobalCoinsUI::Instance()->AddCoinsDefault(250, 50);
}

} // namespace orbrush
