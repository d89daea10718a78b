#pragma once

#include "engine/object/component.h"
#include "game/economy/gifts/gift_manager.h"

#include <vector>

namespace orbrush {

class FlipItGift;
class PlaneTweener;
class ZibText;

/// After the skull: going on costs coins, the first time also a video. Leaving costs all that was collected.
class FlipItContinuePopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibText> priceText;
    Ref<Object> videoBtn;
    std::vector<Ref<FlipItGift>> flipitGifts;

    static void Open();
    void ContinueVideo();
    void ContinueBuy();
    void CloseConfirmation();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void SetContinuePriceValue();
    void ShowVideoButton();
};

/// Leaving with all that was collected.
class FlipItWinPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<Object> closeBtn; // back to the table, while there is more to win
    std::vector<Ref<FlipItGift>> flipitGifts;
    Ref<ZibText> description;

    static void Open();
    void Claim();

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    std::vector<GiftManager::StartPosition> GiftPositions() const;
};

/// The last place of the ladder.
class FlipItMegaRewardUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<Object> closedGift, openGift, claimBtn;

    static void Open();
    void Claim();

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
