#include "game/gifts/anniversary.h"

#include "game/core/log.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/veteran_gift_record.h"
#include "game/services/reports/local_analytics.h"

namespace orbrush {
namespace {

constexpr int BRONZE_DAYS = 100, SILVER_DAYS = 200, YEAR = 365;

int DaysOfPlayer() {
    if (ZibTesterTool::isTester())
        return EnhancedDebugTool::Now().days;
    const DateTime installed = LocalAnalytics::Instance()->LocalData.InstallationDate;
    return installed == DateTime() ? 0 : int((ZibUnbiasedTime::UtcNow() - installed).TotalDays());
}

} // namespace

EnumNames NamesOf(CrownType) {
    return {{"BRONZE", 0}, {"SILVER", 1}, {"GOLD", 2}, {"NONE", 3}};
}

Anniversary Anniversary::AfterDays(int days) {
    if (days >= YEAR)
        return {CrownType::GOLD, days / YEAR, 0};
    if (days >= SILVER_DAYS)
        return {CrownType::SILVER, 0, SILVER_DAYS};
    if (days >= BRONZE_DAYS)
        return {CrownType::BRONZE, 0, BRONZE_DAYS};
    return {};
}

Anniversary Anniversary::GetCrownType() {
    const int days = DaysOfPlayer();
    ZibLog::Info("Real Difference : " + std::to_string(days));
    return AfterDays(days);
}

bool Anniversary::CheckRewardTaken() const {
    const VeteranGiftRecord taken = VeteranGiftRecord::OfThisDevice();
    switch (crown) {
    case CrownType::BRONZE:
        return taken.isBronzeRewardTaken;
    case CrownType::SILVER:
        return taken.isSilverRewardTaken;
    case CrownType::GOLD:
        return taken.isGoldRewardTaken >= years;
    case CrownType::NONE:
        break;
    }
    return false;
}

void Anniversary::SaveData() const {
    VeteranGiftRecord{.isSilverRewardTaken = crown == CrownType::SILVER,
                      .isBronzeRewardTaken = crown == CrownType::BRONZE,
                      .isGoldRewardTaken = years}
        .AddToThisDevice();
}

std::vector<GiftReward> Anniversary::Gifts() const {
    return GiftKind::OnlyKnown(AppConfig::AnniversaryGifts[size_t(crown)]);
}

std::vector<Anniversary> Anniversary::Due() const {
    std::vector<Anniversary> due;
    if (crown == CrownType::NONE || CheckRewardTaken())
        return due;
    due.push_back(*this);
    for (int days : {SILVER_DAYS, BRONZE_DAYS})
        if (const Anniversary lower = AfterDays(days); lower.crown < crown && !lower.CheckRewardTaken())
            due.push_back(lower);
    return due;
}

} // namespace orbrush
