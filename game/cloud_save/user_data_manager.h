#pragma once

#include "game/cloud_save/user_data.h"

namespace orbrush {

/// Decides when the player's record is uploaded, and gives each owner his part of one that was loaded. What
/// was loaded last is kept for each account.
class ZibasUserDataManager {
public:
    static constexpr const char* LAST_SAVED = "ZibasUserDataManager.LastSavedData";

    static std::optional<ZibasUserData> lastSavedData(); // of the account that is signed in
    /// None when the service has just that.
    static std::optional<ZibasUserData> GetUserDataToUpload();
    /// `oldData` is what the player had before there were accounts.
    static void LoadedMyDataFromCloud(ZibasUserData myData, const std::optional<ZibasUserData>& oldData);

    using History = std::optional<LocalAnalytics::Data>;
    static History GetLatest(const History& data1, const History& data2);
};

} // namespace orbrush
