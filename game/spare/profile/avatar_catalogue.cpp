#include "game/spare/profile/avatar_catalogue.h"

#include "engine/app/application.h"
#include "engine/reflect/describe.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

struct Catalogue {
    AvatarsData data =
        ZibJsonConvert::ReadResource<AvatarsData>("settings/EarnedAvatars.json").value_or(AvatarsData());
};

template <class Value>
const EarnedAvatar* Find(const std::vector<EarnedAvatar>& list, const Value& value,
                         Value EarnedAvatar::*member) {
    const auto found = std::ranges::find(list, value, member);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

EnumNames NamesOf(TaskTypeToUnlockAvatar) {
    return {{"None", 0},
            {"UseBomb", 1},
            {"UseFireball", 2},
            {"UseThunder", 3},
            {"UseRainbow", 4},
            {"CollectGoldPin", 5},
            {"TourneyRank", 6},
            {"PassPurchase", 7},
            {"DicePackPurchase", 8},
            {"SpinWheelPurchase", 9},
            {"PiggyPurchase", 10},
            {"UseSpinWheel", 11},
            {"OpenCoinBag", 12},
            {"WatchVideoAd", 13},
            {"WatchPlus5VideoAd", 14},
            {"Complete5TiersInPass", 15},
            {"Win50Levels", 16},
            {"WatchCoinBasedVideoAd", 17},
            {"InventoryCoins1000", 18},
            {"Open10CoinBag", 19}};
}

void EarnedAvatar::Describe(Members& m) {
    m.Add("id", &EarnedAvatar::id);
    m.Add("uniqueid", &EarnedAvatar::uniqueid);
    m.Add("coinsCost", &EarnedAvatar::coinsCost);
    m.Add("taskName", &EarnedAvatar::taskName);
    m.Add("AvailableOnDays", &EarnedAvatar::AvailableOnDays);
}

void AvatarsData::Describe(Members& m) {
    m.Add("StaticAvatars", &AvatarsData::StaticAvatars);
    m.Add("GradientAvatars", &AvatarsData::GradientAvatars);
    m.Add("AnimatedAvatars", &AvatarsData::AnimatedAvatars);
}

const AvatarsData& AvatarsData::Instance() {
    return App().Service<Catalogue>().data;
}

const EarnedAvatar* AvatarsData::GetAvatarInfo(int uniqueid) const {
    for (const auto* list : {&StaticAvatars, &GradientAvatars, &AnimatedAvatars})
        if (const EarnedAvatar* found = Find(*list, uniqueid, &EarnedAvatar::uniqueid))
            return found;
    return nullptr;
}

/// A name tells the list: "Iap_3" comes with a purchase.
const EarnedAvatar* AvatarsData::GetAvatarInfo(const std::string& id) const {
    const auto holds = [&id](const char* word) { return id.find(word) != std::string::npos; };
    return holds("Static") ? Find(StaticAvatars, id, &EarnedAvatar::id)
           : holds("Coin") ? Find(GradientAvatars, id, &EarnedAvatar::id)
           : holds("Iap")  ? Find(AnimatedAvatars, id, &EarnedAvatar::id)
                           : nullptr;
}

const EarnedAvatar* AvatarsData::GetAvatarOfTask(TaskTypeToUnlockAvatar task) const {
    return Find(StaticAvatars, task, &EarnedAvatar::taskName);
}

} // namespace orbrush
