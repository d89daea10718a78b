#pragma once

#include "engine/base/date_time.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// The makers' service as the game sees it: who the player is there, whether it can be reached, and when what
/// it keeps of the player is fetched. Whoever keeps such records joins in by the signals.
class Zibas : public ZibSingleton<Zibas> {
public:
    static std::string GameId();
    /// The account's id; anonymous ones have one too. Empty while there is no account.
    static std::string FireAuthId();
    static std::string UserId() { return FireAuthId(); }
    /// Under which something is kept for this account alone.
    static std::string KeyOfAccount(const std::string& key);
    static bool IsUserAuthorized() { return !FireAuthId().empty(); }
    /// There is no account yet, as the service couldn't be reached.
    static bool IsOutOfReach();
    /// There is none yet, as the answer takes its time.
    static bool IsAskingForAccount();
    /// Now, and not only when the next try is due.
    static void AskForAccount();
    /// Whether requests can leave.
    static bool IsInitialized();
    static bool IsReachable();
    static bool IsConnected() { return IsInitialized() && IsReachable(); }
    /// Whether the account has a login, by which another device finds it. Only then is anything kept there.
    static bool IsAuthConnected();

    /// Who the player was at the service before there were accounts. What is kept under that id is fetched
    /// once and merged.
    struct OldIdentity {
        std::string id;
        bool hasLogin = false;
    };
    static OldIdentity& Old() { return App().Service<OldIdentity>(); }

    // Of those who keep the player's records: scores, and all that is merged between devices.
    static constexpr Notice<bool> LoadRecords; // true: at once
    static constexpr Notice<> IdentityChanged;
    static constexpr Notice<> SaveRecords;

    static constexpr Notice<> OnConnected;
    /// For who has merged what was loaded.
    static constexpr Notice<> OnDataLoaded;

    /// The player has signed in with a login.
    void Activate();
    /// Another player is there, or none.
    void UserLoggedOut();
    void RefreshData(bool first);
    /// A level was won.
    static void SaveScoreNow() { SaveRecords(); }

    void Init() override;
    void RefreshPause() override;
    void Save() override;

private:
    Routine Begin();

    DateTime lastRefresh; // on the device's clock
};

} // namespace orbrush
