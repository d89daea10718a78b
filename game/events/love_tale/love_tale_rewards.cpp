#include "game/events/love_tale/love_tale_rewards.h"

#include "engine/app/application.h"
#include "game/core/store/json_convert.h"
#include "game/economy/reason_label.h"

namespace orbrush {

void LoveTaleSettings::Gift::Describe(Members& m) {
    m.Add("type", &Gift::type);
    m.Add("quantity", &Gift::quantity);
}

void LoveTaleSettings::Describe(Members& m) {
    m.Add("levels", &LoveTaleSettings::levels);
    m.Add("gifts", &LoveTaleSettings::gifts);
}

const LoveTaleSettings& LoveTaleSettings::Instance() {
    struct Loaded {
        LoveTaleSettings settings = ZibJsonConvert::ReadResource<LoveTaleSettings>("settings/love_tale.json")
                                        .value_or(LoveTaleSettings());
    };
    return App().Service<Loaded>().settings;
}

std::vector<GiftReward> LoveTaleRewards::GetLoveTaleStagesGifts(int stage) {
    std::vector<GiftReward> gifts;
    for (const LoveTaleSettings::Gift& gift : LoveTaleSettings::Instance().gifts.at(size_t(stage)))
        gifts.emplace_back(gift.type, gift.quantity, ReasonLabel::LoveTaleGifts);
    return gifts;
}

} // namespace orbrush
