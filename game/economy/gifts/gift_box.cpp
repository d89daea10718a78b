#include "game/economy/gifts/gift_box.h"

#include "engine/draw/image.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<GiftBox> GIFT_BOX("GiftBox");
} // namespace

void GiftBox::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, GiftBox, boxAnim, reward);
    m.Add("rewardQuantityText", &GiftBox::rewardQuantityText);
    m.Add("blast", &GiftBox::blast).Required();
    m.Add("light", &GiftBox::light);
}

void GiftBox::SetReward(const GiftReward& gift) {
    reward->sprite = GiftManager::GetGiftIcon(gift.type);
    if (rewardQuantityText)
        rewardQuantityText->Set(gift.GetRewardText());
}

void GiftBox::Reset() {
    StopRoutines();
    HideReward();
    if (light)
        light->SetActive(false);
    GetObject().SetActive(false);
}

void GiftBox::Spawn(float liveliness) {
    GetObject().SetActive(true);
    boxAnim->Play("Idle", true, liveliness);
}

void GiftBox::HideReward() {
    reward->GetObject().SetActive(false);
}

void GiftBox::ShowReward() {
    reward->GetObject().SetActive(true);
}

Routine GiftBox::Open(bool isWon) {
    boxAnim->Play("Open");
    boxAnim->PlayNext("Opened");
    if (light)
        light->SetActive(isWon);
    co_await Seconds(boxAnim->DurationOf("Open") / 2);
    if (isWon)
        blast->Play();
    reward->GetObject().SetActive(bool(reward->sprite));
}

void GiftBox::AutoGiftBox(const Picture& rewardSprite, Action callback) {
    StartRoutine(OpenByItself(rewardSprite, nullptr, std::move(callback)));
}

void GiftBox::AutoGiftBox(Action onReveal, Action onEnd) {
    StartRoutine(OpenByItself({}, std::move(onReveal), std::move(onEnd)));
}

Routine GiftBox::OpenByItself(Picture rewardSprite, Action onReveal, Action onEnd) {
    HideReward();
    reward->sprite = rewardSprite;
    boxAnim->Play("Idle", true);
    co_await Seconds(WAIT);
    co_await Open(true);
    if (onReveal)
        onReveal();
    co_await Seconds(boxAnim->DurationOf("Open") / 2 + LOOK);
    if (onEnd)
        onEnd();
}

} // namespace orbrush
