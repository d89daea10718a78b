#include "game/events/flip_it/flipit_card.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<FlipItGift> GIFT("FlipItGift");
const ComponentName<FlipitCard> CARD("FlipitCard");

/// In which places so many gifts lie on a card.
std::vector<Vec2> GetGiftPosition(size_t total) {
    return total < 2    ? std::vector<Vec2>{{0, 0}}
           : total == 2 ? std::vector<Vec2>{{-50, 0}, {50, 0}}
                        : std::vector<Vec2>{{-50, 0}, {50, 70}, {50, -70}};
}

} // namespace

void FlipItGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipItGift, icon, count);
    m.Add("slot", &FlipItGift::slot);
}

void FlipItGift::Set(GiftType type, int quantity) {
    constexpr Color SHADOW{0.3f, 0.3f, 0.3f, 0.7f};
    const bool isThere = quantity > 0;
    icon->sprite = GiftManager::GetGiftIcon(type);
    icon->color = isThere ? Color() : SHADOW;
    if (slot)
        slot->sprite = App().pictures->Find(isThere ? "events/flip_it/slot" : "events/flip_it/slot_empty");
    count->GetObject().SetActive(isThere);
    count->Set(std::to_string(quantity));
}

void FlipItGift::ShowCollected(const std::vector<Ref<FlipItGift>>& slots,
                               const std::vector<GiftReward>& gifts) {
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->GetObject().SetActive(i < gifts.size());
        if (i < gifts.size())
            slots[i]->Set(gifts[i].type, gifts[i].quantity);
    }
}

// --- The card

void FlipitCard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FlipitCard, back, face, skull, backPicture, gifts);
}

void FlipitCard::ResetCard(const std::string& look) {
    backPicture->sprite = App().pictures->Find(look);
    GetObject().SetLocalScale({1, 1, 1});
    back->SetActive(true);
    face->SetActive(false);
}

void FlipitCard::Reveal(const FlipItFace& shown) {
    SetReward(shown.rewards);
    skull->SetActive(shown.IsSkull());
    Rotate([this] {
        back->SetActive(false);
        face->SetActive(true);
    });
}

void FlipitCard::FlipBack() {
    if (back->IsActive())
        return;
    Rotate([this] {
        back->SetActive(true);
        face->SetActive(false);
    });
}

void FlipitCard::Rotate(std::function<void()> onFlip) {
    constexpr float HALF = 0.2f;
    Tween(this).Scale(Axis::X, 0, HALF).SetEase(Ease::InQuad).OnComplete([=, this] {
        onFlip();
        Tween(this).Scale(Axis::X, 1, HALF).SetEase(Ease::OutBack);
    });
}

void FlipitCard::SetReward(const std::vector<GiftReward>& rewards) {
    const std::vector<Vec2> places = GetGiftPosition(rewards.size());
    FlipItGift::ShowCollected(gifts, rewards);
    for (size_t i = 0; i < std::min(gifts.size(), places.size()); ++i) {
        gifts[i]->GetObject().SetAnchoredPosition(places[i]);
        gifts[i]->GetObject().SetLocalScale(rewards.size() > 1 ? Vec3{0.62f, 0.62f, 1} : Vec3{1, 1, 1});
    }
}

void FlipitCard::MoveGift(size_t number, const FlipItGift& to, std::function<void()> onArrived) {
    constexpr float FLIGHT = 0.5f, SIZE_THERE = 0.55f;
    Object& gift = gifts.at(number)->GetObject();
    Tween(gift).Scale(SIZE_THERE, FLIGHT);
    Tween(gift)
        .Move(to.GetObject().Position(), FLIGHT)
        .SetEase(Ease::InOutQuad)
        .OnComplete([&gift, onArrived = std::move(onArrived)] {
            gift.SetActive(false);
            onArrived();
        });
}

} // namespace orbrush
