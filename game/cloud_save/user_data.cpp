#include "game/cloud_save/user_data.h"

#include "game/backend/zibas.h"
#include "game/cloud_save/shared_name.h"
#include "game/core/device/identifiers.h"
#include "game/core/store/json_convert.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/endless_treasure/endless_treasure_manager.h"
#include "game/season_pass/pass_manager.h"

#include <cmath>

namespace orbrush {

void ZibasUserData::Describe(Members& m) {
    m.Add("GameId", &ZibasUserData::GameId);
    m.Add("UserId", &ZibasUserData::UserId);
    m.Add("AdvId", &ZibasUserData::AdvId);
    m.Add("MaxLevel", &ZibasUserData::MaxLevel);
    m.Add("IsLevelupTutorialComplete", &ZibasUserData::IsLevelupTutorialComplete);
    m.Add("LastActivity", &ZibasUserData::LastActivity);
    m.Add("LocalAnalyticsData", &ZibasUserData::LocalAnalyticsData);
    m.Add("GameStoreData", &ZibasUserData::GameStoreData);
    m.Add("VeteranGiftRecord", &ZibasUserData::VeteranGiftRecord);
    m.Add("IsEndlessTressurePreviousPurchase", &ZibasUserData::IsEndlessTressurePreviousPurchase);
    m.Add("m_GoldenPassData", &ZibasUserData::m_GoldenPassData);
    m.Add("SubscriptionData", &ZibasUserData::SubscriptionData);
    m.Add("ProfileServerData", &ZibasUserData::ProfileServerData);
    m.Add("Name", &ZibasUserData::Name).LeaveOutWhenEmpty();
    m.Add("MadeUpName", &ZibasUserData::MadeUpName).LeaveOutWhenEmpty();
}

void ZibasUserData::Initialize() {
    GameId = Zibas::GameId();
    UserId = Zibas::FireAuthId();
    AdvId = ZibIdentifiers::Instance()->ZibAdvertiserId();
    MaxLevel = UnlockManager::MaxLevelUnlocked();
    IsLevelupTutorialComplete = UnlockManager::GetLevelUpStatus();
    LastActivity = App().DeviceTime().Date();
    LocalAnalytics::Data& history = LocalAnalytics::Instance()->LocalData;
    history.TotalPlayTimeMin = std::trunc(history.TotalPlayTimeMin);
    LocalAnalyticsData = history;
    GameStoreData.emplace().Initialize();
    VeteranGiftRecord = VeteranGiftRecord::OfThisDevice();
    IsEndlessTressurePreviousPurchase = EndlessTreasureManager::HasBoughtBefore();
    m_GoldenPassData = PassManager::DataForServer();
    SubscriptionData = SubscriptionManager::Instance()->DataForServer();
    ProfileServerData = ProfileHandler::Instance()->DataForServer();
    Name = SharedName::ToTell();
    MadeUpName = SharedName::ToSuggest();
}

bool ZibasUserData::IsDitto(const ZibasUserData& other) const {
    return ZibJsonConvert::Serialize(*this) == ZibJsonConvert::Serialize(other);
}

} // namespace orbrush
