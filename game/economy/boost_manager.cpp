#include "game/economy/boost_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/economy/unused_purchases.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {

const std::map<BoostType, rowIds> ADDED_TEXTS = {
    {BoostType::Arrow, rowIds::ID_ADDED_ARROW},
    {BoostType::ThreeBubbles, rowIds::ID_ADDED_THREE_BUBBLE},
    {BoostType::PlusBalls, rowIds::ID_ADDED_PLUS_BALLS},
    {BoostType::Splash, rowIds::ID_SPLASH_ADDED},
    {BoostType::ThunderBubble, rowIds::ID_ADDED_THUNDER},
    {BoostType::Bomb, rowIds::ID_ADDED_BOMB},
    {BoostType::Magic, rowIds::ID_ADDED_MAGIC},
    {BoostType::PeekUp, rowIds::ID_ADDED_PEEK},
    {BoostType::Fireball, rowIds::ID_ADDED_FIREBALL},
    {BoostType::Snake, rowIds::ID_ADDED_SNAKE},
    {BoostType::Freeze, rowIds::ID_FREEZE_ADDED},
    {BoostType::Parachute, rowIds::ID_PARACHUTE_ADDED},
    {BoostType::SuperBomb, rowIds::ID_SUPER_BOMB_ADDED},
    {BoostType::Sheild, rowIds::ID_SHIELD_ADDED},
    {BoostType::DoubleCollectiable, rowIds::ID_DOUBLE_KEYS_ADDED},
};

void TellOfBoost(BoostType boost, int quantity) {
    const auto text = ADDED_TEXTS.find(boost);
    if (text != ADDED_TEXTS.end() && ZibToast::HasInstance())
        ZibToast::Instance()->Show(TextStrings::GetFmt(text->second, quantity, AppConfig::PlusBallsCount()),
                                   4);
}

/// What is stored, without members that are no count of a booster.
std::map<BoostType, int> ReadCounts(const std::string& text) {
    std::map<BoostType, int> counts;
    if (text.empty())
        return counts;
    try {
        const auto& boosts = static_cast<const IntegerType&>(TypeOf<BoostType>());
        for (const auto& [name, count] : Json::Parse(text).members) {
            BoostType boost{};
            std::string problem;
            if (boosts.Parse(&boost, name, problem) && boosts.NameOf(int64_t(boost)) &&
                count.kind == Json::Kind::Integer)
                counts[boost] = int(std::clamp<int64_t>(count.integer, 0, std::numeric_limits<int>::max()));
        }
    } catch (const JsonError& error) {
        ZibLog::Exception(error);
    }
    return counts;
}

} // namespace

void BoostManager::Init() {
    boostPurchased = ReadCounts(App().obscuredStore->GetText(PP_KEY));
    for (const auto& [name, number] : static_cast<const IntegerType&>(TypeOf<BoostType>()).names)
        boostPurchased.emplace(BoostType(number), Extensions::IsBonusWorldBoost(BoostType(number)) ? 1 : 0);
    ChangeCount(BoostType::None, 0);
    UnusedPurchases::GiveBack(); // of a game that was killed
    App().scenes.Loaded.Add(this, &BoostManager::SceneLoaded);
}

void BoostManager::SceneLoaded(Scene& scene, bool isAdded) {
    if (scene.buildIndex == Constants::Levels::MENU || scene.buildIndex == Constants::Levels::CHRISTMAS_MENU)
        ClearSelectedBooster();
    StopRoutines(); // what a level was being given
    if (!isAdded)
        UnusedPurchases::GiveBack();
}

void BoostManager::ChangeCount(BoostType boost, int change) {
    int& count = boostPurchased[boost];
    count = int(std::clamp<int64_t>(int64_t(count) + change, 0, std::numeric_limits<int>::max()));
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, boostPurchased);
    BoostChanged(boost);
}

int BoostManager::GetBoostCount(BoostType boost) const {
    const auto count = boostPurchased.find(boost);
    return count == boostPurchased.end() ? 0 : count->second;
}

bool BoostManager::CanUse(BoostType boost) const {
    return UnlockManager::Instance()->IsUnlocked(boost) || GetBoostCount(boost) > 0;
}

int BoostManager::GetOrigCost(BoostType boost) {
    using Cost = AppConfig::BoostCost;
    switch (boost) {
    case BoostType::Arrow:
        return Cost::ARROW;
    case BoostType::DoubleScore:
        return Cost::DOUBLE_SCORE;
    case BoostType::ThreeBubbles:
        return Cost::THREE_BUBBLE;
    case BoostType::PlusBalls:
        return Cost::PLUS_BALLS;
    case BoostType::Splash:
        return Cost::SPLASH;
    case BoostType::ThunderBubble:
        return Cost::THUNDER_BUBBLE;
    case BoostType::Bomb:
        return Cost::BOMB;
    case BoostType::Magic:
        return Cost::MAGIC;
    case BoostType::PeekUp:
        return Cost::PEEK;
    case BoostType::Fireball:
        return Cost::FIREBALL;
    case BoostType::Snake:
        return Cost::SNAKE;
    case BoostType::Freeze:
        return Cost::FREEZE;
    case BoostType::Parachute:
        return Cost::PARACHUTE;
    case BoostType::SuperBomb:
        return Cost::SUPER_BOMB;
    case BoostType::Sheild:
        return Cost::SHEILD;
    case BoostType::DoubleCollectiable:
        return Cost::DOUBLE_KEY;
    default:
        ZibLog::Error("Asking cost for unknown boost: " + NameOf(boost));
        return 0;
    }
}

void BoostManager::AddBoost(BoostType boost, int quantity, bool showToast, ReasonLabel reason, bool playAudio,
                            int price) {
    ZibFirebaseAnalytics::SendBoostAddedHit(boost, NameOf(reason), quantity, price);
    ChangeCount(boost, quantity);
    if (showToast)
        TellOfBoost(boost, quantity);
    if (playAudio && BaseManager::HasInstance())
        BaseManager::Instance()->CreatePlayAudioObject(BaseManager::Instance()->sfxReward.boostAdded);
}

bool BoostManager::SpendBoost(BoostType boost) {
    if (GetBoostCount(boost) <= 0)
        return false;
    ZibLog::Info("Awarding boost: " + NameOf(boost));
    ZibFirebaseAnalytics::SendBoostSpendHit(boost);
    ChangeCount(boost, -1);
    return true;
}

bool BoostManager::BuyBoost(BoostType boost, int quantity, int price) {
    if (price == 0 && !Extensions::IsUnlocked(boost, true)) {
        ZibLog::Error("Price is zero");
        price = GetOrigCost(boost) * quantity;
    }
    return ItemManager::Instance()->Buy(price, NameOf(boost) + "BoostBuy", false, [&] {
        AddBoost(boost, quantity, false, ReasonLabel::Purchased, true, price);
    });
}

bool BoostManager::IsSelected(BoostType boost) const {
    return std::ranges::find(preLevelBoosts, boost) != preLevelBoosts.end();
}

bool BoostManager::CanBeSelected(BoostType boost) {
    const bool can = Extensions::IsPreLevelBoost(boost);
    if (!can)
        ZibLog::Error("Asking me to activate boost : " + NameOf(boost) + " before level started..");
    return can;
}

void BoostManager::Select(BoostType boost) {
    if (!IsSelected(boost))
        preLevelBoosts.push_back(boost);
}

void BoostManager::AddFreeAwardedBoost(BoostType boost) {
    if (IsSelected(boost))
        return;
    Select(boost);
    freePreLevelBooster = boost;
}

bool BoostManager::IsPreLevelBoostActivated(BoostType boost) const {
    return CanBeSelected(boost) && IsSelected(boost);
}

void BoostManager::TogglePreLevelBoost(BoostType boost) {
    if (!CanBeSelected(boost))
        return;
    if (std::erase(preLevelBoosts, boost) == 0) {
        const bool isOfBonusWorld = Extensions::IsBonusWorldBoost(boost);
        if (std::ranges::any_of(preLevelBoosts, Extensions::IsBonusWorldBoost) != isOfBonusWorld)
            preLevelBoosts.clear();
        preLevelBoosts.push_back(boost);
    }
    BoostChanged(boost);
}

void BoostManager::ClearSelectedBooster() {
    preLevelBoosts.clear();
    freePreLevelBooster = BoostType::None;
}

void BoostManager::MarkPreLevelBoostUsed() {
    App().obscuredStore->Together([this] {
        for (BoostType boost : std::vector(preLevelBoosts))
            if (boost != freePreLevelBooster && SpendBoost(boost))
                UnusedPurchases::AddChosenBooster(boost);
    });
    freePreLevelBooster = BoostType::None;
}

void BoostManager::CheckForValidBoost(bool checkForBonusWorldboost) {
    std::erase_if(preLevelBoosts, [&](BoostType boost) {
        return Extensions::IsBonusWorldBoost(boost) != checkForBonusWorldboost;
    });
    if (!IsSelected(freePreLevelBooster))
        freePreLevelBooster = BoostType::None;
}

BoostType BoostManager::GetLevelBooster() {
    return UnlockManager::Instance()->ToUnlockBoost(GlobalData::Level(), false);
}

} // namespace orbrush
