#include "game/economy/gift_overlay.h"

#include "engine/draw/image.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/skeleton/skeleton.h"

namespace orbrush {
namespace {
const ComponentName<GiftBox> GIFT_BOX("GiftBox");
const ComponentName<GiftOverlay> GIFT_OVERLAY("GiftOverlay");
} // namespace

void GiftBox::Describe(Members& m) {
    Component::Describe(m);
    m.Add("boxAnim", &GiftBox::boxAnim).Required();
    m.Add("reward", &GiftBox::reward).Required();
    m.Add("blast", &GiftBox::blast).Required();
}

void GiftBox::AutoGiftBox(const Picture& rewardSprite, Action callback) {
    StartRoutine(Open(rewardSprite, nullptr, std::move(callback)));
}

void GiftBox::AutoGiftBox(Action onReveal, Action onEnd) {
    StartRoutine(Open({}, std::move(onReveal), std::move(onEnd)));
}

Routine GiftBox::Open(Picture rewardSprite, Action onReveal, Action onEnd) {
    reward->GetObject().SetActive(false);
    reward->sprite = rewardSprite;
    boxAnim->Play("Idle", true);
    co_await Seconds(WAIT);
    boxAnim->Play("Open");
    co_await Seconds(boxAnim->DurationOf("Open") / 2);
    blast->Play();
    reward->GetObject().SetActive(bool(rewardSprite));
    if (onReveal)
        onReveal();
    co_await Seconds(boxAnim->DurationOf("Open") / 2);
    boxAnim->Play("Opened");
    co_await Seconds(LOOK);
    if (onEnd)
        onEnd();
}

void GiftOverlay::Describe(Members& m) {
    Component::Describe(m);
    m.Add("giftBoxParent", &GiftOverlay::giftBoxParent).Required();
    m.Add("giftBox", &GiftOverlay::giftBox).Required();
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
