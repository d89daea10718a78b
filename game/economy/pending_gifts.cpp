#include "game/economy/pending_gifts.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gift_manager.h"

#include <algorithm>

namespace orbrush {

std::vector<GiftReward> PendingGifts::All() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::vector<GiftReward>>(PP_KEY_PENDING_GIFTS);
}

void PendingGifts::Add(const std::vector<GiftReward>& gifts) {
    std::vector<GiftReward> all = All();
    all.insert(all.end(), gifts.begin(), gifts.end());
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_PENDING_GIFTS, all);
}

bool PendingGifts::Has(const std::string& id) {
    return std::ranges::any_of(All(), [&](const GiftReward& gift) { return gift.Id == id; });
}

void PendingGifts::Award(const GiftReward& gift) {
    App().obscuredStore->Together([&] {
        std::vector<GiftReward> all = All();
        const auto isIt = [&](const GiftReward& other) { return other.Id == gift.Id; };
        if (std::erase_if(all, isIt) == 0)
            return ZibLog::Warn("A gift is not pending any more: " + gift.ToString());
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_PENDING_GIFTS, all);
        GiftManager::Instance()->AwardGiftImmediately(gift);
    });
}

} // namespace orbrush
