#include "game/economy/unused_purchases.h"

#include "engine/store/obscured_store.h"
#include "game/core/kinds/boost_type.h"
#include "game/core/store/json_convert.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/paid_continues.h"
#include "game/economy/subscription_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

using Boosters = std::vector<BoostType>;

constexpr const char* PP_IN_CANNON = "BoostManager.InCannon";
constexpr const char* PP_CHOSEN = "UnusedPurchases.Chosen";
constexpr const char* PP_PRICE_OF_SHOTS = "UnusedPurchases.PriceOfShots";
constexpr const char* PP_PAID_CONTINUES = "UnusedPurchases.PaidContinues";
constexpr const char* PP_VIP_CONTINUES = "UnusedPurchases.VIPContinues";

PreferenceStore& Store() {
    return *App().obscuredStore;
}

Boosters Read(const char* key) {
    return Store().HasKey(key) ? ZibJsonConvert::DeserializeObscuredPrefs<Boosters>(key) : Boosters();
}

void Add(const char* key, BoostType boost) {
    Boosters all = Read(key);
    all.push_back(boost);
    ZibJsonConvert::SerializeObscuredPrefs(key, all);
}

void Count(const char* key, int more) {
    Store().SetInt(key, Store().GetInt(key) + more);
}

int TakeAll(const char* key) {
    const int count = Store().GetInt(key);
    Store().DeleteKey(key);
    return count;
}

bool Take(const char* key, BoostType boost) {
    Boosters all = Read(key);
    const auto taken = std::ranges::find(all, boost);
    if (taken == all.end())
        return false;
    all.erase(taken);
    ZibJsonConvert::SerializeObscuredPrefs(key, all);
    return true;
}

} // namespace

void UnusedPurchases::AddToCannon(BoostType boost) {
    Add(PP_IN_CANNON, boost);
}

void UnusedPurchases::TakeFromCannon(BoostType boost) {
    Take(PP_IN_CANNON, boost);
}

void UnusedPurchases::AddChosenBooster(BoostType boost) {
    Add(PP_CHOSEN, boost);
}

bool UnusedPurchases::TakeChosenBooster(BoostType boost) {
    return Take(PP_CHOSEN, boost);
}

void UnusedPurchases::AddPriceOfShots(int gems) {
    Count(PP_PRICE_OF_SHOTS, gems);
}

void UnusedPurchases::AddContinue(FreeContinue kind) {
    Count(kind == FreeContinue::Paid ? PP_PAID_CONTINUES : PP_VIP_CONTINUES, 1);
}

void UnusedPurchases::ShotFired() {
    Store().Together([] {
        for (const char* key : {PP_CHOSEN, PP_PRICE_OF_SHOTS, PP_PAID_CONTINUES, PP_VIP_CONTINUES})
            Store().DeleteKey(key);
    });
}

void UnusedPurchases::GiveBack() {
    Store().Together([] {
        for (const char* key : {PP_IN_CANNON, PP_CHOSEN}) {
            for (const BoostType boost : Read(key))
                BoostManager::Instance()->GiveBack(boost);
            Store().DeleteKey(key);
        }
        if (const int gems = TakeAll(PP_PRICE_OF_SHOTS); gems > 0)
            ItemManager::Instance()->GiveBack(gems);
        if (const int continues = TakeAll(PP_PAID_CONTINUES); continues > 0)
            PaidContinues::GiveBack(continues);
        if (const int continues = TakeAll(PP_VIP_CONTINUES); continues > 0)
            SubscriptionManager::Instance()->GiveBackFreeContinues(continues);
    });
}

} // namespace orbrush
