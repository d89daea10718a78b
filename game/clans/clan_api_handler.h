#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

#include <functional>

namespace orbrush {

struct GetMyClanDataResponse;

/// The calls to the makers' service that are about clans: one request each, which isn't repeated. `onFailed`
/// comes when it was refused or lost.
class ClanApiHandler final : public Component {
public:
    template <class... A> using Then = std::function<void(A...)>;
    using Clans = std::vector<ClanInfo>;
    using Players = std::vector<ClanPlayer>;

    void SendRequestToFetchClans(Then<Clans> onComplete); // an empty list when it has failed, like the next
    void SendRequestToSearchClans(const std::string& keyword, Then<Clans> onComplete);
    void SendRequestToCreateClan(const ClanInfo& form, int myMaxLvl,
                                 Then<const ClanInfo&, const ClanPlayer&> onSuccess,
                                 Then<bool> onFailed); // whether the service has refused
    /// Only what is given changes.
    struct ClanEdit {
        std::string Name, Description;
        std::optional<CLAN_TYPE> Type;
        int IconId = 0, MinLevel = 0;
    };
    void SendRequestToEditClan(const std::string& clanId, const ClanEdit& edit,
                               Then<bool, const ClanInfo&> onSuccess);
    void SendRequestToJoinOpenClan(const std::string& clanId, int myMaxLevel,
                                   Then<const ClanPlayer&> onComplete,
                                   Then<int> onFailed); // why the service refuses; 0 when nobody knows
    void SendRequestToLeaveClan(Then<const ClanPlayer&> onComplete, Then<> onFailed);
    void SendRequestToGetClanInfo(const std::string& clanId, Then<const ClanInfo&> onComplete,
                                  Then<> onFailed = nullptr);
    void SendRequestToGetAllClanPlayers(const std::string& clanId, Then<Players> onComplete);
    void SendRequestToGetMyClanData(bool fetchMessages, Then<const GetMyClanDataResponse&> onComplete,
                                    Then<bool> onFailed = nullptr); // whether the service has refused
    /// An avatar below 0, and an empty name, stay as they are.
    void SendRequestToUpdateClanPlayer(const std::string& clanId, std::optional<int> maxLevel,
                                       int avtaarIconId, const std::string& name,
                                       Then<const ClanPlayer&> onComplete);
    void SendRequestToChangePlayerRole(const std::string& clanId, const std::string& playerId,
                                       CLAN_PLAYER_ROLE role, Then<const ClanPlayer&> onComplete,
                                       Then<> onFailed = nullptr);
    void SendRequestToKickClanPlayer(const std::string& playerId, Then<const ClanPlayer&> onComplete,
                                     Then<> onFailed = nullptr);
};

} // namespace orbrush
