#include "game/core/extensions.h"
#include "game/core/kinds/boost_type.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

namespace orbrush {
namespace {

using namespace Constants::Firebase::Dimensions;
using namespace Constants::Firebase::Metrics;

constexpr const char* EARN = "earn_virtual_currency";
constexpr const char* SPEND = "spend_virtual_currency";
constexpr const char* CURRENCY = "virtual_currency_name";
constexpr const char* LEVEL = "level";
constexpr const char* VALUE = "value";
constexpr const char* NORMAL = ZibFirebaseAnalytics::LevelSet;

std::string LevelText(int level) {
    return ZibExtensions::ToLevelString(level);
}
std::string CurrencyOf(BoostType boost) {
    return Constants::Firebase::VirtualCurrencyNames::BOOST_PRE + NameOf(boost);
}

/// So much of a currency, where it came from or went to, and what that was worth in coins.
std::vector<ReportFact> Amount(const std::string& currency, int count, const std::string& source, int coins) {
    return {{CURRENCY, currency}, {NAME, currency}, {SOURCE, source},
            {COINS, coins},       {VALUE, count},   {LEVEL_SET, NORMAL}};
}

} // namespace

// --- Any event, button or screen

void ZibFirebaseAnalytics::SendEventHit(Text eventName, Text eventCategory, Text eventResult) {
    Log(eventCategory, {{NAME, eventName}, {RESULT, eventResult}});
}
void ZibFirebaseAnalytics::SendButtonHit(Text buttonName, Text buttonCategory, Text result) {
    Log("Button",
        {{NAME, buttonName}, {CATEGORY, buttonCategory}, ReportFact(RESULT, result).OnlyIf(!result.empty())});
}
void ZibFirebaseAnalytics::SendScreenView(Text screenName) {
    Log("screen_view", {{"screen_name", screenName}});
}
void ZibFirebaseAnalytics::SendGoalHit(Text goal) {
    Log("GOAL_" + goal);
}
void ZibFirebaseAnalytics::SendGoalHit(Text goal, double value) {
    Log("GOAL_" + goal, {{VALUE, value}});
}

// --- Levels

void ZibFirebaseAnalytics::SendLevelStartHit(int levelNum, int actualLvl, int balls, Text gameType) {
    Log("level_start", {{LEVEL, levelNum},
                        {REPORTING_LEVEL, LevelText(levelNum)},
                        {ACTUAL_LEVEL, LevelText(actualLvl)},
                        {TYPE, gameType},
                        {BALLS, balls},
                        {LEVEL_SET, NORMAL}});
}

/// GoldPinRush is 1 while there is none: whoever reads the reports counts on that.
void ZibFirebaseAnalytics::SendLevelMonitorHit(const LevelReport& level, bool isGoldPinEnabled) {
    Log("level_up",
        {{LEVEL, level.levelNum},
         {REPORTING_LEVEL, LevelText(level.levelNum)},
         {ACTUAL_LEVEL, LevelText(level.actualLvl)},
         {RESULT, level.resultValue},
         {GOLDPIN_RUSH, isGoldPinEnabled ? 0 : 1},
         {PLAY_COUNT, level.playCount},
         {BALLS, level.balls},
         {SCORE, level.score},
         {STARS, level.stars},
         {TIME, level.duration},
         {CROSS_PROMO, ZibFireConfig::CAN_SHOW_CROSS_PROMO ? "WithCrossPromo" : "WithoutCrossPromo"},
         {VALUE, level.revenue},
         {LEVEL_SET, NORMAL}});
}

void ZibFirebaseAnalytics::SendContinueEvent(Text category, Text uiName, int price, bool isClose,
                                             int bubblesOnBoard, int rowsOnBoard) {
    Log("Continue_V4", {{CATEGORY, category},
                        {NAME, uiName},
                        {TYPE, isClose ? "SoClose" : "NotSoClose"},
                        {COINS, price},
                        {BOARD_BALLS, bubblesOnBoard},
                        {BOARD_ROWS, rowsOnBoard}});
}

void ZibFirebaseAnalytics::SendMissingBubble(int levelNum, int id) {
    Log("missing_bubble", {{"special_id", id}, {LEVEL, levelNum}});
}

// --- What players earn, spend and buy

void ZibFirebaseAnalytics::SendCurrencyAddedHit(int num, Text source) {
    Log(EARN, Amount("Gems", num, source, num));
}
void ZibFirebaseAnalytics::SendCurrencySpendHit(int num, Text source) {
    Log(SPEND, Amount("Gems", num, source, num));
}
void ZibFirebaseAnalytics::SendBoostAddedHit(BoostType boost, Text source, int num, int price) {
    Log(EARN, Amount(CurrencyOf(boost), num, source, price));
}
void ZibFirebaseAnalytics::SendBoostSpendHit(BoostType boost) {
    Log(SPEND, {{CURRENCY, CurrencyOf(boost)}, {NAME, CurrencyOf(boost)}, {VALUE, 1}, {LEVEL_SET, NORMAL}});
}

void ZibFirebaseAnalytics::SendInAppPaidHit(const PaidProduct& product) {
    Log("iap_paid", {{"transaction_id", product.transactionId},
                     {"item_id", product.productId},
                     {NAME, product.name},
                     {SOURCE, product.source},
                     {VALUE, product.revenueShare},
                     {"currency", "USD"},
                     {LEVEL_SET, NORMAL}});
}
void ZibFirebaseAnalytics::SendInAppCurrency(const PaidProduct& product) {
    Log("currency_purchase", {{"transaction_id", product.transactionId},
                              {"item_id", product.productId},
                              {NAME, product.name},
                              {SOURCE, product.source},
                              {VALUE, product.revenueShare},
                              {"currency", "USD"}});
}
void ZibFirebaseAnalytics::SendPurchaseFailed(Text actualProductId, Text purchaseSource,
                                              Text currentProductId) {
    Log("PurchaseFailed",
        {{NAME, actualProductId}, {SOURCE, purchaseSource}, {"CurrentProductId", currentProductId}});
}

} // namespace orbrush
