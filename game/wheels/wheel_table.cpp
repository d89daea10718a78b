/*
 * Reads the wheels' segments from a JSON resource and turns them into the rewards that a screen
 * shows and the segment on which a spin ends. Of builds the table, DrawSegment picks an index by
 * weight, and PrizeOf looks an index up in the table. Table and draw follow the same order of
 * segments, so an index means the same in both. On the daily wheel the coins are drawn at random
 * and the weights of boosters depend on the player.
 */
#include "game/wheels/wheel_table.h"

#include "engine/app/application.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/economy/app_config.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/services/reports/local_analytics.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

struct Segment {
    GiftType type{};
    int quantity = 1, weight = 1;
    static void Describe(Members& m) {
        m.Add("type", &Segment::type);
        m.Add("quantity", &Segment::quantity);
        m.Add("weight", &Segment::weight);
    }
};

struct Wheel {
    ReasonLabel reason{};
    std::vector<Segment> segments, jackpot;
    static void Describe(Members& m) {
        m.Add("reason", &Wheel::reason);
        m.Add("segments", &Wheel::segments);
        m.Add("jackpot", &Wheel::jackpot);
    }
    GiftReward Gift(const Segment& from) const { return GiftReward(from.type, from.quantity, reason); }
};

// Without a readable resource the map is empty, and `at` in Find throws for every kind.
struct Wheels {
    using All = std::map<WheelKind, Wheel>;
    All all = ZibJsonConvert::ReadResource<All>("settings/SpinWheels.json").value_or(All());
};

const Wheel& Find(WheelKind kind) {
    return App().Service<Wheels>().all.at(kind);
}

constexpr GiftType BOOSTERS[] = {GiftType::BOMB, GiftType::THUNDER, GiftType::FIREBALL, GiftType::COLORFUL};

// A gift that is no booster has nothing to unlock and is usable at once.
bool IsUsable(GiftType type) {
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(type);
    return !boost || UnlockManager::Instance()->IsUnlocked(*boost);
}

// An unlocked booster of weight 3 counts 4 while the player has fewer than 6 of it (for Fireball,
// fewer than 4), and 3 from then on. A locked one counts 0.
int DailyWeight(const Segment& segment) {
    const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(segment.type);
    if (!boost)
        return segment.weight;
    const int plenty = boost == BoostType::Fireball ? 4 : 6;
    const bool isShort = BoostManager::Instance()->GetBoostCount(*boost) < plenty;
    return IsUsable(segment.type) ? segment.weight + isShort : 0;
}

} // namespace

EnumNames NamesOf(WheelKind) {
    return {{"Daily", 0}, {"Paid", 1}, {"Video", 2}};
}

int WheelTable::DailyCoins() {
    if (GiftUI::IsFirstGift(ReasonLabel::SpinWheelGift))
        return ZibRandom::pickRandom(AppConfig::FirstGoldGift::GoldGiftSpinWheel.Get());
    return ZibRandom::pickRandom(LocalAnalytics::IsPaidUser() ? AppConfig::GoldGiftSpinWheel.Get()
                                                              : AppConfig::GoldGiftSpinWheel_FreeUser.Get());
}

WheelTable WheelTable::Of(WheelKind kind) {
    const Wheel& wheel = Find(kind);
    WheelTable table;
    // Locked boosters stay in this list, because the drawn index points into it. Jackpot gifts
    // have no index, so locked ones can be left out below.
    for (const Segment& segment : wheel.segments)
        table.RewardList.push_back(wheel.Gift(segment));
    for (const Segment& gift : wheel.jackpot)
        if (IsUsable(gift.type))
            table.jackPotRewardList.push_back(wheel.Gift(gift));
    if (kind != WheelKind::Daily)
        return table;
    // Drawn once, so that all gem segments of one table show the same amount.
    const int coins = DailyCoins();
    for (GiftReward& gift : table.RewardList)
        if (gift.type == GiftType::GEMS)
            gift.quantity = coins;
    table.jackPotRewardList.emplace_back(ZibRandom::pickRandom(BOOSTERS), 1, wheel.reason);
    return table;
}

int WheelTable::DrawSegment(WheelKind kind) {
    const std::vector<Segment>& segments = Find(kind).segments;
    std::map<int, int> weights;
    for (size_t i = 0; i < segments.size(); ++i)
        weights[int(i)] = kind == WheelKind::Daily ? DailyWeight(segments[i]) : segments[i].weight;
    return ZibRandom::GetRandomWeightage(weights);
}

// With JACKPOT as the third segment the result is 2. A wheel without one gives the number of its
// segments, which PrizeOf rejects.
int WheelTable::JackpotSegment(WheelKind kind) {
    return int(std::ranges::find(Find(kind).segments, GiftType::JACKPOT, &Segment::type) -
               Find(kind).segments.begin());
}

// An index outside the list throws, also a negative one, which becomes a huge size_t.
std::vector<GiftReward> WheelTable::PrizeOf(int segment) const {
    const GiftReward& gift = RewardList.at(size_t(segment));
    return gift.type == GiftType::JACKPOT ? jackPotRewardList : std::vector{gift};
}

} // namespace orbrush
