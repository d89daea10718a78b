#pragma once

#include "engine/object/notice.h"
#include "game/clans/clan_api_handler.h"
#include "game/clans/clan_change_notifier.h"
#include "game/clans/clan_constants.h"
#include "game/core/singleton.h"

#include <map>

namespace orbrush {

class Scene;

/// What is wrong with a clan's form, in the player's language; empty where nothing is.
struct ClanFormErrors {
    std::string name, description, level;
    bool IsEmpty() const { return name.empty() && description.empty() && level.empty(); }
};

/// The player's clan: what the service has told of it, and all that the player does there. What happens is
/// told by ClanChangeNotifier. Rights are the service's business; screens only hide what would be refused.
class ClanManager : public ZibSingleton<ClanManager> {
public:
    template <class... A> using Then = std::function<void(A...)>;
    using Clans = ClanApiHandler::Clans;
    using Players = ClanApiHandler::Players;

    /// A call has come back (true), or was lost on the way.
    static constexpr Notice<bool> OnClanResponse;

    // --- What is open to the player
    static bool IsUnlocked();
    static bool IsClanTutorialShown();
    static void SetClanTutorialShown();
    /// Nobody has told the player of clans yet.
    bool IsTutorialAvailable() const;

    // --- The player's clan
    std::optional<ClanPlayer> mPlayer;
    std::optional<ClanInfo> mClanInfo; // also while the player waits to be let in
    const std::optional<ClanInfo>& MyClanInfo() const { return mClanInfo; }
    bool AmIPartOfClan() const { return mPlayer && mPlayer->IsMember(); }
    bool IsThisMyClan(const std::string& clanId) const {
        return AmIPartOfClan() && mPlayer->ClanId == clanId;
    }
    /// The player has asked this one, and waits for an answer.
    bool IsRequested(const std::string& clanId) const;
    bool CanEditClan() const;
    CLAN_PLAYER_ROLE MyRoleInClan() const;
    std::string MyClanId() const { return mClanInfo ? mClanInfo->ClanId : ""; }
    std::string MyClanName() const { return mClanInfo ? mClanInfo->Name : ""; }
    int MyClanIconId() const { return mClanInfo ? mClanInfo->IconId : ClanConstants::CLAN_ICON_FIRST_ID; }
    /// Elder for who isn't known there.
    CLAN_PLAYER_ROLE GetMyClanPlayerRole(const std::string& playerId) const;
    std::optional<PlayerData> GetMyClanPlayer(const std::string& playerId) const;

    // --- Forms: what is typed stands in a ClanInfo, with one of ClanConstants::requiredLvlArray
    bool IsValidClanCreation(const ClanInfo& form, ClanFormErrors& errors) const;
    /// When it has worked, the new clan's pages open. `OnSuccess` hears of both ends, and of none before it
    /// is known whether there is a clan: a lost answer tells nothing.
    void SendRequestToCreateClans(const ClanInfo& form, Then<bool> OnSuccess);
    /// Shows the edit everywhere at once and sends what differs from the player's clan. When it is refused,
    /// all is as before and the player is told.
    void SendRequestToEditClan(const ClanInfo& edited);

    // --- Other clans. A call that fails brings an empty list
    void SendRequestToFetchClans(Then<Clans> onSuccess);
    void SendRequestToSearchClans(const std::string& keyword, Then<Clans> onSuccess);
    void SendRequestToGetClanPlayers(const std::string& clanId, Then<Players> onSuccess);

    // --- Coming and going. Success is told by ClanChangeNotifier
    /// And closed ones. `OnFailed` hears why the service refuses; 0 when nobody knows.
    void SendRequestToJoinOpenClan(const std::string& clanId, Then<int> OnFailed);
    void SendRequestToLeaveClan(Then<> onSuccess, Then<> onFailed);

    // --- Mates
    void SendRequestToChangePlayerRoleClan(const std::string& clanId, const std::string& playerId,
                                           CLAN_PLAYER_ROLE role, Then<> onFailed = nullptr);
    /// Also turns down who has asked to come in.
    void SendRequestToKickPlayerClan(const std::string& playerId, Then<> onFailed = nullptr);

    // --- News from the service
    /// The player, the clan, its members, and its chat when that is due. It has loaded also when there is no
    /// clan.
    void FetchMyClanData(Then<> wholeClanDataLoaded = nullptr, Then<> onFailed = nullptr);
    /// Until the answer comes, the player may be in a clan without the game knowing.
    bool IsAsking() const { return asked > 0; }
    void UpdateMyMaxLevelInClan();
    void OnPlayerNameUpdated(const std::string& name) { UpdateMyPlayerDataInClan({}, -1, name); }
    void OnPlayerProfileUpdated(int iconId) { UpdateMyPlayerDataInClan({}, iconId, ""); }
    /// Forgets the clan and its chat.
    void ResetPreviousData();

    void Init() override;

private:
    void MapOpened();
    void LookUpClan();
    Routine AskForClan();
    void OnIdentityChanged();
    void OnMyClanData(const GetMyClanDataResponse& reply, Then<> onLoaded, Then<> onFailed);
    void TellOfEnd();
    void ForgetClan();
    void SetUserJoinedAnyClan() { IsUserJoinedAnyClan = true; }
    void OnUpdatePlayer(const ClanPlayer& player);
    void RemovePlayer(const ClanPlayer& player) { mClanPlayers.erase(player.PlayerId); }

    void ClanCreatedSuccessfully(const ClanInfo& clan, const ClanPlayer& player);
    void changeLocalClanInfo(const ClanInfo& edited);
    void OnClanJoined(const ClanPlayer& player);
    void OnTurnedAway(int why, Then<int> onFailed);
    void FetchNewClan(Then<> then = nullptr);
    void OnClanLeft(const ClanPlayer& player);
    void FetchMyClanInfo(Then<> onSuccess, Then<> onFailed);
    void SetMyClanPlayersInfo(const Players& list);
    void UpdateMyPlayerDataInClan(std::optional<int> maxLevel, int avtarIconId,
                                  const std::string& avtaarName);

    Ref<ClanApiHandler> api;
    std::map<std::string, ClanPlayer> mClanPlayers; // by their ids
    std::optional<ClanInfo> myLocalClanInfo;        // an edit that the service hasn't confirmed
    int edits = 0;                                  // sent so far: answers may cross
    bool fetchMessages = true;
    bool IsUserJoinedAnyClan = true; // worth asking
    int stay = 0;                    // counts on when the player comes or goes: an answer may be of before
    int asked = 0;                   // calls about the player that are on their way
    RoutineHandle lookingUp;
    bool isLookedUp = false; // since the map has opened
    bool isFounding = false; // what the service tells may be of before
};

} // namespace orbrush
