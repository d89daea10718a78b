#include "game/season_pass/pass_rewards.h"

#include "engine/app/application.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/economy/reason_label.h"

#include <cstdio>

namespace orbrush {
namespace {

struct Tier {
    std::vector<GiftReward> free, paid;
    static void Describe(Members& m) {
        m.Add("free", &Tier::free);
        m.Add("paid", &Tier::paid);
    }
};

struct Ladder {
    std::vector<Tier> tiers = ZibJsonConvert::ReadResource<std::vector<Tier>>("settings/season_pass.json")
                                  .value_or(std::vector<Tier>());
    Tier none;

    Ladder() {
        for (Tier& tier : tiers) {
            for (GiftReward& gift : tier.free)
                gift.reason = ReasonLabel::GoldenPassReward;
            for (GiftReward& gift : tier.paid)
                gift.reason = ReasonLabel::GoldenPassReward_Paid;
        }
    }
};

} // namespace

const std::vector<GiftReward>& PassRewards::Of(int tier, bool isPaid) {
    const Ladder& ladder = App().Service<Ladder>();
    const bool isKnown = tier >= 0 && size_t(tier) < ladder.tiers.size();
    if (!isKnown)
        ZibLog::Error("settings/season_pass.json has no tier " + std::to_string(tier));
    const Tier& found = isKnown ? ladder.tiers[size_t(tier)] : ladder.none;
    return isPaid ? found.paid : found.free;
}

std::string PassRewards::NameOf(PassSeason season, int tier, bool isPaid) {
    char name[40];
    std::snprintf(name, sizeof name, "pass %04d-%02d %s %d", season.year, season.month,
                  isPaid ? "paid" : "free", tier);
    return name;
}

} // namespace orbrush
