#include "game/economy/gifts/pending_gifts.h"

#include "engine/app/application.h"
#include "engine/base/crypto.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/gift_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

/// A repair takes single values from the second copy. One in which gifts were still on their way would give
/// them twice, or not at all.
void RenewCopyOnceAllHaveCome() {
    PreferenceStore& store = *App().obscuredStore;
    const auto copied = store.GetCopied(PendingGifts::PP_KEY_PENDING_GIFTS);
    if (copied && copied != store.Get(PendingGifts::PP_KEY_PENDING_GIFTS) && PendingGifts::All().empty())
        store.RenewSecondCopy();
}

} // namespace

std::vector<GiftReward> PendingGifts::All() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<GiftReward>>(PP_KEY_PENDING_GIFTS);
}

void PendingGifts::Add(const std::vector<GiftReward>& gifts) {
    std::vector<GiftReward> all = All();
    all.insert(all.end(), gifts.begin(), gifts.end());
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_PENDING_GIFTS, all);
}

void PendingGifts::Keep(std::vector<GiftReward>& gifts) {
    for (GiftReward& gift : gifts)
        if (Has(gift.Id))
            gift.Id = NewGuid();
    Add(gifts);
}

bool PendingGifts::Has(const std::string& id) {
    return std::ranges::any_of(All(), [&](const GiftReward& gift) { return gift.Id == id; });
}

bool PendingGifts::Take(const GiftReward& gift) {
    std::vector<GiftReward> all = All();
    const bool isPending = std::erase_if(all, [&](const GiftReward& each) { return each.Id == gift.Id; }) > 0;
    if (isPending)
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_PENDING_GIFTS, all);
    else
        ZibLog::Warn("A gift is not pending any more: " + gift.ToString());
    return isPending;
}

void PendingGifts::Use(const GiftReward& gift, const std::function<void()>& action) {
    App().obscuredStore->Together([&] {
        if (Take(gift))
            action();
    });
    RenewCopyOnceAllHaveCome();
}

void PendingGifts::Award(const GiftReward& gift) {
    Use(gift, [&] { GiftManager::Instance()->AwardGiftImmediately(gift); });
}

} // namespace orbrush
