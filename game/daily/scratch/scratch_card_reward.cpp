#include "game/daily/scratch/scratch_card_reward.h"

#include "game/core/extensions.h"
#include "game/core/random.h"
#include "game/daily/login_days.h"
#include "game/economy/boost_manager.h"
#include "game/economy/reason_label.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

int Percent() {
    return App().random.Range(1, 101);
}

} // namespace

void ScratchCardRewardProbability::Describe(Members& m) {
    m.Add("type", &ScratchCardRewardProbability::type);
    m.Add("percentage", &ScratchCardRewardProbability::percentage);
}

ScratchCardGiftItem ScratchCardRewardSO::GetReward() {
    std::map<size_t, int> weights; // by their places in the list
    for (size_t i = 0; i < rewardsWithProbability.size(); ++i)
        weights[i] = int(rewardsWithProbability[i].percentage);
    ScratchCardGiftItem win;
    win.type = LoginDays::Usable(rewardsWithProbability[ZibRandom::GetRandomWeightage(weights)].type);

    const int count = 3 + (Percent() > 80 ? 2 : 0) + (Percent() > 70 ? 1 : 0);
    totalRewardQuantity = 0;
    for (int i = 0; i < count; ++i) {
        const int quantity = Percent() <= 60 ? 1 : Percent() > 90 ? 3 : 2;
        win.quantities.push_back(quantity);
        totalRewardQuantity += quantity;
    }
    return win;
}

/// Boosters that run short are seen more often.
GiftReward ScratchCardRewardSO::GetRandomGift() {
    std::vector<GiftType> kinds(5, GiftType::GEMS);
    for (const auto& [kind, plenty] : {std::pair(GiftType::BOMB, 6),
                                       {GiftType::THUNDER, 6},
                                       {GiftType::COLORFUL, 6},
                                       {GiftType::FIREBALL, 4}}) {
        const int stock = BoostManager::Instance()->GetBoostCount(*ZibGiftExtensions::ToBoost(kind));
        kinds.insert(kinds.end(), stock < plenty ? 2 : 1, kind);
    }
    return GiftReward(ZibRandom::pickRandom(kinds));
}

std::vector<GiftReward> ScratchCardRewardSO::GenerateGifts(const ScratchCardGiftItem& win, size_t items) {
    std::vector<GiftReward> gifts;
    for (const int quantity : win.quantities)
        gifts.emplace_back(win.type, quantity, ReasonLabel::Daily_Login_Scratch_Card);
    while (gifts.size() < items) {
        const GiftReward decoy = GetRandomGift();
        const auto isSame = [&](const GiftReward& gift) { return gift.type == decoy.type; };
        if (decoy.type != win.type &&
            std::ranges::count_if(gifts, isSame) < std::ptrdiff_t(win.quantities.size()) - 1)
            gifts.push_back(decoy);
    }
    ZibExtensions::Shuffle(gifts);
    return gifts;
}

} // namespace orbrush
