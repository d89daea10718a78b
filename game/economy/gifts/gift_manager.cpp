#include "game/economy/gifts/gift_manager.h"

#include "engine/draw/picture.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {
namespace {

bool HasLuck(float chance) {
    return App().random.Unit() < chance;
}

GiftReward FewGems(ReasonLabel reason) {
    return GiftReward(GiftType::GEMS, App().random.Range(3, 6), reason);
}

GiftReward PickGift(std::vector<GiftType> kinds, int gemsWeight, bool jackpot, bool coins,
                    bool infiniteLife) {
    if (coins || kinds.empty())
        kinds.insert(kinds.end(), size_t(gemsWeight), GiftType::GEMS);
    if (jackpot)
        kinds.push_back(GiftType::JACKPOT);
    if (infiniteLife)
        kinds.push_back(GiftType::INFINITE_LIFE);
    return GiftReward(ZibRandom::pickRandom(kinds));
}

} // namespace

bool GiftManager::CanFly() {
    return GiftUI::HasInstance() && App().clock.timeScale == 1;
}

void GiftManager::AwardAll(const std::vector<GiftReward>& gifts, const Action& onAwarded) {
    App().obscuredStore->Together([&] {
        for (const GiftReward& gift : gifts)
            AwardGiftImmediately(gift);
    });
    if (onAwarded)
        onAwarded();
}

void GiftManager::GiveGift(const GiftReward& mygift, StartPosition initialPos, Action onAwarded) {
    if (CanFly())
        GiftUI::Instance()->GiveGift(mygift, initialPos, std::move(onAwarded));
    else
        AwardAll({mygift}, onAwarded);
}

void GiftManager::GiveGifts(const std::vector<GiftReward>& myGiftsList, Action onRewarded) {
    if (CanFly())
        GiftUI::Instance()->GiveGifts(myGiftsList, std::move(onRewarded));
    else
        AwardAll(myGiftsList, onRewarded);
}

void GiftManager::GiveGiftInSequence(const std::vector<GiftReward>& myGiftsList, StartPosition initialPos,
                                     std::optional<float> delayInSeq, Action onAwarded) {
    if (CanFly())
        GiftUI::Instance()->GiveGiftsInSequence(myGiftsList, initialPos, delayInSeq, std::move(onAwarded));
    else
        AwardAll(myGiftsList, onAwarded);
}

void GiftManager::GiveGiftsInBurst(const std::vector<GiftReward>& myGiftsList,
                                   const std::vector<StartPosition>& initialPos, Action onAwarded,
                                   Vec3 secPos) {
    if (CanFly())
        GiftUI::Instance()->GiveGiftInBurst(myGiftsList, initialPos, secPos, std::move(onAwarded));
    else
        AwardAll(myGiftsList, onAwarded);
}

void GiftManager::GivePending(const GiftReward& gift, StartPosition initialPos, Action onAwarded) {
    PendingGifts::Use(gift, [&] { GiveGift(gift, initialPos, std::move(onAwarded)); });
}

void GiftManager::GivePending(std::vector<GiftReward> gifts) {
    App().obscuredStore->Together([&] {
        std::erase_if(gifts, [](const GiftReward& gift) { return !PendingGifts::Take(gift); });
        if (!gifts.empty())
            GiveGifts(gifts);
    });
}

void GiftManager::GivePending(std::vector<GiftReward> gifts, StartPosition initialPos, Action onAwarded) {
    App().obscuredStore->Together([&] {
        std::erase_if(gifts, [](const GiftReward& gift) { return !PendingGifts::Take(gift); });
        if (gifts.size() > 1)
            GiveGiftsInBurst(gifts, {initialPos}, onAwarded);
        else if (!gifts.empty())
            GiveGift(gifts.front(), initialPos, onAwarded);
    });
    if (gifts.empty() && onAwarded)
        onAwarded();
}

void GiftManager::AddGems(int gems, ReasonLabel label, StartPosition initialPos) {
    GiveGift(GiftReward(GiftType::GEMS, gems, label), initialPos);
}

bool GiftManager::AwardGiftImmediately(const GiftReward& mygift) {
    const GiftKind* kind = GiftKind::Find(mygift.type);
    const bool isTaken = kind && kind->take(mygift);
    if (!isTaken)
        ZibLog::Error("Invalid gift: " + mygift.ToString());
    return isTaken;
}

GiftReward GiftManager::GetRandomGift(bool includeJackpot, bool includeCoins,
                                      bool includeInfiniteLife) const {
    std::vector<GiftType> kinds;
    for (GiftType kind : {GiftType::BOMB, GiftType::THUNDER, GiftType::COLORFUL, GiftType::FIREBALL}) {
        const BoostType boost = *ZibGiftExtensions::ToBoost(kind);
        const int plenty = boost == BoostType::Fireball ? 4 : 6;
        if (UnlockManager::Instance()->IsUnlocked(boost))
            kinds.insert(kinds.end(), BoostManager::Instance()->GetBoostCount(boost) < plenty ? 2 : 1, kind);
    }
    return PickGift(std::move(kinds), 2, includeJackpot, includeCoins, includeInfiniteLife);
}

GiftReward GiftManager::GetRandomGift(int weightage, bool includeJackpot, bool includeCoins,
                                      bool includeInfiniteLife) const {
    std::vector<GiftType> kinds;
    for (GiftType kind : {GiftType::THUNDER, GiftType::BOMB, GiftType::COLORFUL, GiftType::FIREBALL})
        if (UnlockManager::Instance()->IsUnlocked(*ZibGiftExtensions::ToBoost(kind)))
            kinds.insert(kinds.end(), size_t(weightage), kind);
    return PickGift(std::move(kinds), 12, includeJackpot, includeCoins, includeInfiniteLife);
}

GiftReward GiftManager::GetGameWinVideoGiftBoxReward() const {
    if (HasLuck(0.95f) || !UnlockManager::Instance()->IsUnlocked(BoostType::Arrow))
        return FewGems(ReasonLabel::WinPopup_GiftBox);
    return GiftReward(GiftType::ARROW, 1, ReasonLabel::WinPopup_GiftBox);
}

GiftReward GiftManager::GetKeyRushReward() const {
    if (HasLuck(0.6f))
        return FewGems(ReasonLabel::KeyRushReward);
    return GiftReward(HasLuck(0.5f) ? GiftType::THUNDER : GiftType::BOMB, 1, ReasonLabel::KeyRushReward);
}

Picture GiftManager::GetGiftIcon(GiftType type) {
    if (const GiftKind* kind = GiftKind::Find(type); !kind || !kind->icon)
        ZibLog::Error("GiftManager.GetGiftIcon: Unknown gift Icon : " + NameOf(type));
    return ZibGiftExtensions::GiftIcon(type);
}

} // namespace orbrush
