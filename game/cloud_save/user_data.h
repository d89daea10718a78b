#pragma once

#include "game/economy/game_store_data.h"
#include "game/economy/gifts/veteran_gift_record.h"
#include "game/economy/subscription_perks.h"
#include "game/players/profile_handler.h"
#include "game/season_pass/pass_progress.h"
#include "game/services/reports/local_analytics.h"

#include <optional>

namespace orbrush {

/// To join: the service, with what the player's other devices have to know.
/// What a player has besides the scores of levels, as the makers' service keeps it for all of his devices.
/// Each part is its owner's: who adds one fills it in here, and takes it back in ZibasUserDataManager.
struct ZibasUserData {
    std::string GameId, UserId, AdvId;
    int MaxLevel = 0;
    bool IsLevelupTutorialComplete = false;
    DateTime LastActivity; // the day
    std::optional<LocalAnalytics::Data> LocalAnalyticsData;
    std::optional<orbrush::GameStoreData> GameStoreData; // for the makers alone: coins stay on their device
    std::optional<orbrush::VeteranGiftRecord> VeteranGiftRecord;
    bool IsEndlessTressurePreviousPurchase = false; // on any device
    std::optional<PassData> m_GoldenPassData;
    std::optional<SubscriptionServerObject> SubscriptionData;
    std::optional<orbrush::ProfileServerData> ProfileServerData;
    std::optional<std::string> Name;       // when it was chosen here, and comes from wherever it was
    std::optional<std::string> MadeUpName; // only goes there, and counts as long as there is no other

    /// As this device knows it.
    void Initialize();
    bool IsDitto(const ZibasUserData& other) const;
    static void Describe(Members& members);
};

} // namespace orbrush
