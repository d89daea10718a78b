#include "game/cloud_save/user_data_manager.h"

#include "game/accounts/leaderboard/score_manager.h"
#include "game/backend/zibas.h"
#include "game/cloud_save/shared_name.h"
#include "game/core/store/json_convert.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/gifts/login_manager.h"
#include "game/season_pass/pass_manager.h"
#include "game/services/config/config_downloader.h"

#include <algorithm>

namespace orbrush {

std::optional<ZibasUserData> ZibasUserDataManager::lastSavedData() {
    return ZibJsonConvert::DeserializeObscuredPrefs<std::optional<ZibasUserData>>(
        Zibas::KeyOfAccount(LAST_SAVED));
}

std::optional<ZibasUserData> ZibasUserDataManager::GetUserDataToUpload() {
    ZibasUserData fresh;
    fresh.Initialize();
    std::optional<ZibasUserData> last = lastSavedData();
    if (last)
        last->Name = last->MadeUpName = std::nullopt; // one that isn't news isn't sent
    fresh.IsEndlessTressurePreviousPurchase |= last && last->IsEndlessTressurePreviousPurchase;
    return last && last->IsDitto(fresh) ? std::nullopt : std::optional(fresh);
}

void ZibasUserDataManager::LoadedMyDataFromCloud(ZibasUserData myData,
                                                 const std::optional<ZibasUserData>& oldData) {
    if (oldData) {
        myData.LocalAnalyticsData = GetLatest(myData.LocalAnalyticsData, oldData->LocalAnalyticsData);
        myData.MaxLevel = std::max(myData.MaxLevel, oldData->MaxLevel);
    }
    if (myData.LocalAnalyticsData)
        LocalAnalytics::Instance()->RetrievedFromCloud(*myData.LocalAnalyticsData);
    if (myData.MaxLevel <= UnlockManager::LAST_LEVEL) // else it is no level at all
        ScoreManager::CheckLevelsAreUnlocked(myData.MaxLevel);
    // Who has seen the lesson here needn't see it again because another device hasn't.
    if (myData.IsLevelupTutorialComplete && !ConfigDownloader::IsTester())
        UnlockManager::SetLevelUpStatus(true);
    if (myData.VeteranGiftRecord)
        myData.VeteranGiftRecord->AddToThisDevice();
    if (myData.IsEndlessTressurePreviousPurchase)
        EndlessTreasureManager::BoughtElsewhere();
    LoginManager::Instance()->ServerLastActivityTime = myData.LastActivity;
    if (myData.m_GoldenPassData)
        PassManager::Instance()->DataRetrievedFromServer(*myData.m_GoldenPassData);
    if (myData.SubscriptionData) {
        // It names a weekday only, and may be weeks old.
        const bool isOfToday = myData.LastActivity.Date() == App().DeviceTime().Date();
        SubscriptionManager::Instance()->DataRetrievedFromServer(isOfToday ? *myData.SubscriptionData
                                                                           : SubscriptionServerObject());
    }
    if (myData.ProfileServerData)
        ProfileHandler::Instance()->DataRettrivedFromServer(*myData.ProfileServerData);
    if (myData.Name)
        SharedName::Heard(*myData.Name);
    ZibJsonConvert::SerializeObscuredPrefs(Zibas::KeyOfAccount(LAST_SAVED), myData);
}

/// What has been seen of advertisements is each identity's own.
ZibasUserDataManager::History ZibasUserDataManager::GetLatest(const History& data1, const History& data2) {
    using Data = LocalAnalytics::Data;
    if (!data1 || !data2)
        return data1 ? data1 : data2;
    Data latest;
    const auto takeLarger = [&](auto... members) {
        ((latest.*members = std::max((*data1).*members, (*data2).*members)), ...);
    };
    takeLarger(&Data::NumUniqueDays, &Data::SessionCount, &Data::TotalPlayTimeMin, &Data::TierValue,
               &Data::IapRevenue, &Data::AdRevenue, &Data::MaxLevelPlayed, &Data::NumTimesLevelPlayed,
               &Data::LevelsConfigVersion, &Data::NumCustomEvents, &Data::LastPurchasedDate);
    latest.InstallationDate = std::min(data1->InstallationDate, data2->InstallationDate);
    return latest;
}

} // namespace orbrush
