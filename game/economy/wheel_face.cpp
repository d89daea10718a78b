#include "game/economy/wheel_face.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/widgets/lucky_wheel.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<WheelFace> WHEEL_FACE("WheelFace");

constexpr float SEGMENT = 360.0f / LuckyWheel::MAX_PRIZES;
constexpr float GROWN = 1.35f, GROW_TIME = 0.22f;

constexpr int MANY_COINS = 25;

Picture PictureOf(const GiftReward& gift) {
    if (gift.type == GiftType::JACKPOT)
        return App().pictures->Find("wheel/jackpot");
    if (gift.type == GiftType::GEMS && gift.quantity >= MANY_COINS)
        return App().pictures->Find("coins/pile_3");
    return ZibGiftExtensions::GiftIcon(gift.type);
}

/// The sign tells a 6 from a 9, whichever way the wheel stands.
std::string CountOf(const GiftReward& gift) {
    const std::string count =
        gift.type == GiftType::GEMS ? std::to_string(gift.quantity) : gift.GetRewardText();
    return gift.type == GiftType::JACKPOT || count.empty() ? "" : "+" + count;
}

} // namespace

void WheelFace::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WheelFace, prizes, light, jackpot);
}

Ref<Object> WheelFace::IconOf(int segment) const {
    return prizes.at(size_t(segment))->FindBelow("Icon");
}

void WheelFace::Show(const std::vector<GiftReward>& gifts) {
    PutLightOut();
    jackpot->SetActive(false);
    for (int i = 0; i < int(std::min(gifts.size(), prizes.size())); ++i) {
        const GiftReward& gift = gifts[size_t(i)];
        const bool isJackpot = gift.type == GiftType::JACKPOT;
        IconOf(i)->Get<Image>()->sprite = PictureOf(gift);
        prizes[size_t(i)]->FindBelow("Count")->Get<Text>()->SetText(CountOf(gift));
        if (isJackpot) {
            jackpot->SetActive(true);
            jackpot->SetSiblingIndex(0); // below the pegs
            jackpot->SetLocalAngles({0, 0, -SEGMENT * float(i)});
        }
    }
}

void WheelFace::Celebrate(int segment) {
    light->SetLocalAngles({0, 0, -SEGMENT * float(segment)});
    light->SetActive(true);
    App().templates.Make("effects/StarBurst", &GetObject())->SetPosition(PlaceOf(segment));
    Tween(*IconOf(segment)).Scale(GROWN, GROW_TIME).SetPingPong(2);
}

Vec3 WheelFace::PlaceOf(int segment) const {
    return IconOf(segment)->Position();
}

void WheelFace::PutLightOut() {
    light->SetActive(false);
}

} // namespace orbrush
