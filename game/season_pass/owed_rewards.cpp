#include "game/season_pass/owed_rewards.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/backend/claims.h"
#include "game/core/store/json_convert.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/map/show_ad_popup.h"
#include "game/season_pass/pass_rewards.h"

#include <algorithm>

namespace orbrush {
namespace {

using Owed = std::vector<OwedReward>;

Owed Kept() {
    return ZibJsonConvert::DeserializeObscuredPrefs<Owed>(OwedReward::PP_KEY);
}

std::string ClaimOf(const OwedReward& reward) {
    return PassRewards::NameOf(PassSeason::Numbered(reward.Season), reward.Tier, reward.IsPaid);
}

/// Many tiers' gifts as few: one of each kind and reason.
void Combine(std::vector<GiftReward>& all, const std::vector<GiftReward>& more) {
    for (const GiftReward& gift : more) {
        const auto same = std::ranges::find_if(all, [&](const GiftReward& each) {
            return each.type == gift.type && each.reason == gift.reason;
        });
        if (same == all.end())
            all.emplace_back(gift.type, gift.quantity, gift.reason);
        else
            same->quantity += gift.quantity;
    }
}

/// What isn't kept any more was paid by an answer that came before.
void Settle(const Owed& asked, const std::vector<std::string>& ours) {
    Owed left = Kept();
    std::vector<GiftReward> gifts;
    for (const OwedReward& reward : asked)
        if (std::erase(left, reward) > 0 && std::ranges::count(ours, ClaimOf(reward)) > 0)
            Combine(gifts, PassRewards::Of(reward.Tier, reward.IsPaid));
    App().obscuredStore->Together([&] {
        ZibJsonConvert::SerializeObscuredPrefs(OwedReward::PP_KEY, left);
        PendingGifts::Add(gifts);
    });
    if (!gifts.empty()) // an answer that took long finds the player greeted
        ShowAdPopup::AskAgain(MapStep::PendingGifts);
}

} // namespace

void OwedReward::Describe(Members& m) {
    m.Add("Season", &OwedReward::Season);
    m.Add("Tier", &OwedReward::Tier);
    m.Add("IsPaid", &OwedReward::IsPaid);
}

void OwedReward::Keep(const Owed& more) {
    if (more.empty())
        return;
    Owed all = Kept();
    all.insert(all.end(), more.begin(), more.end());
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, all);
}

void OwedReward::PayAll() {
    const Owed all = Kept();
    for (size_t first = 0; first < all.size(); first += Claims::MOST) {
        const Owed asked(all.begin() + std::ptrdiff_t(first),
                         all.begin() + std::ptrdiff_t(std::min(first + Claims::MOST, all.size())));
        std::vector<std::string> names;
        std::ranges::transform(asked, std::back_inserter(names), ClaimOf);
        Claims::AskAll(names, [asked](const std::vector<std::string>& ours) { Settle(asked, ours); });
    }
}

} // namespace orbrush
