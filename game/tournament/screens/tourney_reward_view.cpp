#include "game/tournament/screens/tourney_reward_view.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<TourneyRewardView> TOURNEY_REWARD_VIEW("TourneyRewardView");

void TourneyRewardView::Describe(Members& m) {
    Component::Describe(m);
    m.Add("board", &TourneyRewardView::board);
    m.Add("lid", &TourneyRewardView::lid).Required();
    m.Add("shine", &TourneyRewardView::shine).Required();
    m.Add("chest", &TourneyRewardView::chest).Required();
    m.Add("friendInstead", &TourneyRewardView::friendInstead).Required();
}

void TourneyRewardView::Fill(const Prize& prize) {
    const ReasonLabel reason = board == ZibasTournamentManager::Board::League ? ReasonLabel::TourneyLeague
                                                                              : ReasonLabel::TourneyGlobal;
    Reward.clear();
    for (int i = 0; i < prize.PowerUp; ++i) {
        GiftReward gift = GiftManager::Instance()->GetRandomGift(1, false, false, false);
        gift.reason = reason;
        const auto same = std::ranges::find(Reward, gift.type, &GiftReward::type);
        if (same == Reward.end())
            Reward.push_back(gift);
        else
            same->quantity += gift.quantity;
    }
    Reward.emplace_back(GiftType::GEMS, prize.Coin, reason);
}

void TourneyRewardView::ShowEmptyChest() {
    Collected = true;
    for (const Ref<Object>& part : chest)
        part->SetActive(false);
    friendInstead->SetActive(true);
}

void TourneyRewardView::Open() {
    constexpr float ANGLE = 24, TIME = 0.3f;
    if (std::exchange(Collected, true))
        return;
    shine->SetActive(true);
    Tween(*lid).Rotate(ANGLE, TIME).SetEase(Ease::OutBack);
}

} // namespace orbrush
