#include "game/season_pass/tiers/pass_reward_item.h"

#include "game/season_pass/pass_gift.h"
#include "game/season_pass/pass_manager.h"
#include "game/season_pass/pass_popups.h"
#include "game/season_pass/pass_rewards.h"
#include "game/services/adv_manager.h"
#include "game/ui/popup/no_video.h"

namespace orbrush {
namespace {

const ComponentName<PassRewardItem> PASS_REWARD_ITEM("PassRewardItem");

/// Who has played for long and never paid watches a video for free rewards, but for the first.
bool IsForVideo(int tier, bool isPaid) {
    return tier > 0 && !isPaid && UnlockManager::IsNPSpecialUser() &&
           !PassManager::Instance()->IsVideoSeen(tier);
}

} // namespace

void PassRewardItem::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("isPaid", &PassRewardItem::isPaid);
    ORBRUSH_REQUIRED(m, PassRewardItem, gifts, row, collectBtn, collectBtnWithAd, collectedTxtBg, lockIcon);
}

void PassRewardItem::SetData(int tier) {
    currentTier = tier;
    ShowGifts();
    ShowState();
}

void PassRewardItem::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    ShowState();
}

bool PassRewardItem::IsForSale() const {
    return isPaid && !PassManager::Instance()->IsPassPurchased();
}

void PassRewardItem::ShowState() {
    const PassManager& pass = *PassManager::Instance();
    const bool isCollected = pass.Progress().IsCollected(currentTier, isPaid);
    const bool canCollect = pass.CanCollect(currentTier, isPaid);
    collectedTxtBg->SetActive(isCollected);
    collectBtn->SetActive(canCollect && !IsForVideo(currentTier, isPaid));
    collectBtnWithAd->SetActive(canCollect && IsForVideo(currentTier, isPaid));
    lockIcon->SetActive(!isCollected && !canCollect);
    SetInteractable(canCollect || IsForSale());
}

void PassRewardItem::ShowGifts() {
    constexpr float FEW_ARE_LARGER = 1.15f;
    const std::vector<GiftReward>& rewards = PassRewards::Of(currentTier, isPaid);
    row->SetLocalScale(rewards.size() <= 2 ? FEW_ARE_LARGER : 1);
    for (size_t i = 0; i < gifts.size(); ++i) {
        gifts[i]->GetObject().SetActive(i < rewards.size());
        if (i < rewards.size())
            gifts[i]->Show(rewards[i]);
    }
}

void PassRewardItem::OnClick() {
    ZibButtonInteractable::OnClick();
    if (IsForSale())
        PassPopUpsManager::ShowPassPurchasePopup();
    else if (IsForVideo(currentTier, isPaid))
        CollectFreeRewardWithAd();
    else
        Collect();
}

/// The reward is given also to a player who has left the map meanwhile.
void PassRewardItem::CollectFreeRewardWithAd() {
    if (!AdvManager::HasRewardedVideo())
        return NoVideo::Tell();
    const int tier = currentTier;
    const auto collect = [cell = Ref<PassRewardItem>(this), tier] {
        if (cell)
            cell->Collect();
        else
            PassManager::Instance()->Collect(tier, false);
    };
    AdvManager::ShowRewardedVideo({"Golden Pass", "Golden Pass Free with Ad"}, collect, nullptr,
                                  [tier] { PassManager::Instance()->KeepVideo(tier); });
}

void PassRewardItem::Collect() {
    std::vector<GiftManager::StartPosition> places;
    for (const Ref<PassGift>& gift : gifts)
        places.push_back(gift->GetObject().Position());
    PassManager::Instance()->Collect(currentTier, isPaid, places);
}

} // namespace orbrush
