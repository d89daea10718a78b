#include "game/economy/gifts/gift_overlay.h"

namespace orbrush {
namespace {
const ComponentName<GiftOverlay> GIFT_OVERLAY("GiftOverlay");
} // namespace

void GiftOverlay::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GiftOverlay, giftBoxParent, giftBox);
}

void GiftOverlay::Show(const Picture& rewardSprite, Action callback) {
    giftBoxParent->SetActive(true);
    giftBox->AutoGiftBox(rewardSprite, [this, callback = std::move(callback)] {
        if (callback)
            callback();
        giftBoxParent->SetActive(false); // and with it what runs here
    });
}

void GiftOverlay::Show(Action callback) {
    giftBoxParent->SetActive(true);
    giftBox->AutoGiftBox(std::move(callback), [this] { giftBoxParent->SetActive(false); });
}

} // namespace orbrush
