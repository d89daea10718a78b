#include "game/events/endless_treasure/et_box.h"

#include "engine/draw/image.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/events/endless_treasure/treasure_boxes.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<ET_Box> BOX("ET_Box");

constexpr size_t WIDEST_ROW = 3; // gifts

void ShowGift(const Object& slot, const GiftReward& gift) {
    slot.Find("Count")->Get<ZibText>()->Set(std::to_string(gift.quantity) + "x");
    slot.Find("Icon")->Get<Image>()->sprite = GiftManager::GetGiftIcon(gift.type);
}

} // namespace

void ET_Box::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ET_Box, closed, opened, figure, lock, film, gifts, plate, burst, tick, rows);
}

void ET_Box::Show(const TreasureBoxData& data, TreasureLook newLook) {
    look = newLook;
    SetOpen(false);
    lock->SetActive(true);
    film->SetActive(data.IsForVideos());
    burst->SetActive(false);
    tick->SetActive(false);
    plate->SetActive(true);
    ShowGifts(data.Rewards());
}

/// Many share both rows of the plate.
void ET_Box::ShowGifts(const std::vector<GiftReward>& rewards) {
    const size_t inFirstRow = rewards.size() > WIDEST_ROW ? rewards.size() / 2 : rewards.size();
    for (size_t row = 0; row < rows.size(); ++row) {
        const size_t begin = row * inFirstRow, end = row == 0 ? inFirstRow : rewards.size();
        rows[row]->SetActive(begin < end);
        for (size_t i = 0; i < rows[row]->ChildCount(); ++i) {
            rows[row]->Child(i).SetActive(begin + i < end);
            if (begin + i < end)
                ShowGift(rows[row]->Child(i), rewards[begin + i]);
        }
    }
    for (size_t i = 0; i < gifts->ChildCount(); ++i) {
        gifts->Child(i).SetActive(i < rewards.size());
        if (i < rewards.size())
            gifts->Child(i).Get<Image>()->sprite = GiftManager::GetGiftIcon(rewards[i].type);
    }
}

void ET_Box::SetOpen(bool isOpen) {
    for (const auto* looks : {&closed, &opened})
        for (const Ref<Object>& each : *looks)
            each->SetActive(false);
    (isOpen ? opened : closed)[size_t(look)]->SetActive(true);
    gifts->SetActive(false);
}

/// What is free shows at once what is in it.
void ET_Box::Unlock(bool isFree) {
    lock->SetActive(false);
    SetOpen(isFree);
    gifts->SetActive(isFree);
}

void ET_Box::OpenLid() {
    constexpr float TICK_GROWS = 0.3f;
    SetOpen(true);
    film->SetActive(false);
    plate->SetActive(false);
    burst->SetActive(true);
    tick->SetActive(true);
    tick->SetLocalScale(0.0f);
    Tween(tick).Scale(1, TICK_GROWS).SetEase(Ease::OutBack).SetDelay(TICK_GROWS);
}

// --- On its way

void ET_Box::StandAt(const Object& place) {
    GetObject().SetAnchoredPosition(place.AnchoredPosition());
    figure->SetLocalScale(place.LocalScale());
}

void ET_Box::MoveTo(const Object& place, float seconds, float delay) {
    Tween(this).MoveAnchored(place.AnchoredPosition(), seconds).SetEase(Ease::InOutQuad).SetDelay(delay);
    Tween(figure).Scale(place.LocalScale(), seconds).SetEase(Ease::InOutQuad).SetDelay(delay);
}

void ET_Box::Appear(float delay) {
    constexpr float SECONDS = 0.3f;
    GetObject().SetLocalScale(0.0f);
    Tween(this).Scale(1, SECONDS).SetEase(Ease::OutBack).SetDelay(delay);
}

void ET_Box::Vanish(float seconds) {
    Tween(this).Scale(0, seconds).SetEase(Ease::InQuad);
}

} // namespace orbrush
