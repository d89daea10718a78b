#include "game/events/build_o_clock/build_o_clock_event.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/reason_label.h"

#include <algorithm>

namespace orbrush {

void BuildOClockEvent::Describe(Members& m) {
    m.Add("StartTime", &BuildOClockEvent::StartTime);
    m.Add("EndTime", &BuildOClockEvent::EndTime);
    m.Add("IsIntroShown", &BuildOClockEvent::IsIntroShown);
    m.Add("IsEventEndNotified", &BuildOClockEvent::IsEventEndNotified);
    m.Add("TotalGoldPinsCollected", &BuildOClockEvent::TotalGoldPinsCollected);
    m.Add("TargetGoldPins", &BuildOClockEvent::TargetGoldPins);
    m.Add("RewardTaken", &BuildOClockEvent::RewardTaken);
    m.Add("Theme", &BuildOClockEvent::Theme);
}

BuildOClockEvent BuildOClockEvent::Begin(double minutes, BuildOClockThemeType theme) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    BuildOClockEvent event{.StartTime = now, .EndTime = now + TimeSpan::FromMinutes(minutes), .Theme = theme};
    for (int chest = 1; chest <= CHESTS; ++chest)
        event.RewardTaken[chest] = false;
    return event;
}

int BuildOClockEvent::Chest() const {
    return std::min(TotalGoldPinsCollected / PINS_A_CHEST, CHESTS);
}

void BuildOClockEvent::Take(int chest) {
    for (auto& [each, isTaken] : RewardTaken)
        isTaken = isTaken || each <= chest;
}

int BuildOClockEvent::TakenChests() const {
    return int(std::ranges::count_if(RewardTaken, [](const auto& chest) { return chest.second; }));
}

float BuildOClockEvent::Progress() const {
    return std::min(1.0f, float(TotalGoldPinsCollected) / float(std::max(TargetGoldPins, 1)));
}

std::vector<GiftReward> BuildOClockEvent::RewardsOf(int chest) {
    using enum GiftType;
    struct Gift {
        GiftType type;
        int quantity;
    };
    static const std::vector<std::vector<Gift>> CONTENTS = {
        {{GEMS, 10}},
        {{BOMB, 2}},
        {{COLORFUL, 2}},
        {{FIREBALL, 2}},
        {{GEMS, 20}, {FIREBALL, 1}, {COLORFUL, 1}, {BOMB, 1}},
    };
    std::vector<GiftReward> rewards;
    if (chest >= 1 && chest <= CHESTS)
        for (const Gift& gift : CONTENTS.at(size_t(chest - 1)))
            rewards.emplace_back(gift.type, gift.quantity, ReasonLabel::PrismTide);
    return rewards;
}

} // namespace orbrush
