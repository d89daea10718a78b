#pragma once

#include "game/backend/records.h"
#include "game/clans/clan_records.h"

/// The requests and replies of /ClansAPI/. A player's own id stands in each, and the service believes only
/// the session.
namespace orbrush {

struct SuggestClansRequest : APIRequest {
    int MaxLevel = 0; // else the service knows only that of who has signed in
    static void Describe(Members& members);
};
struct SearchClansRequest : APIRequest {
    std::string Keyword;
    static void Describe(Members& members);
};
struct CreateClanRequest : APIRequest {
    ::orbrush::ClanInfo ClanInfo;
    ::orbrush::ClanPlayer ClanPlayer;
    static void Describe(Members& members);
};
struct GetClanRequest : APIRequest {
    std::string ClanId;
    static void Describe(Members& members);
};
using GetAllClanPlayersRequest = GetClanRequest;
struct UpdateClanRequest : APIRequest {
    std::string ClanId, Description, Name;
    std::optional<CLAN_TYPE> Type;
    int IconId = 0, MinLevel = 0;
    static void Describe(Members& members);
};
struct JoinClanRequest : APIRequest {
    int MaxLevel = 0;
    std::string ClanId;
    ::orbrush::PlayerData PlayerData;
    static void Describe(Members& members);
};
struct LeaveClanRequest : APIRequest {};
struct GetMyClanDataRequest : APIRequest {
    bool IncludeChats = false, IncludeClanPlayers = true;
    static void Describe(Members& members);
};
struct PlayerRoleChangeRequest : APIRequest {
    std::string ClanId, PlayerIdToUpdate;
    CLAN_PLAYER_ROLE Role = CLAN_PLAYER_ROLE::Member;
    PlayerRoleChangeRequest() { GameId = "Orbrush"; }
    static void Describe(Members& members);
};
struct KickClanPlayerRequest : APIRequest {
    std::string PlayerIdToKick;
    static void Describe(Members& members);
};
struct UpdateClanPlayerRequest : APIRequest {
    std::string ClanId;
    int MaxLevel = 0;
    std::optional<::orbrush::PlayerData> PlayerData;
    static void Describe(Members& members);
};
struct QueryClanChatRequest : APIRequest {
    std::string ClanId;
    std::optional<DateTime> FromDateUpdated;
    static void Describe(Members& members);
};
/// The message itself, and what the service needs beside it.
struct CreateChatRequest : ClanChat {
    std::string GameId;
    std::optional<DateTime> FromDateUpdated;
    int HoursToExpire = 0;
    explicit CreateChatRequest(ClanChat message = {});
    static void Describe(Members& members);
};

struct SuggestClansResponse : SharedResponse<SuggestClansResponse> {
    std::vector<ClanInfo> ClanList;
    static void Describe(Members& members);
};
using SearchClansResponse = SuggestClansResponse;
struct GetClanResponse : SharedResponse<GetClanResponse> {
    std::optional<ClanInfo> Clan;
    static void Describe(Members& members);
};
using UpdateClanResponse = GetClanResponse;
/// Of joining, leaving, and changes to a member.
struct JoinClanResponse : SharedResponse<JoinClanResponse> {
    std::optional<::orbrush::ClanPlayer> ClanPlayer;
    static void Describe(Members& members);
};
struct CreateClanResponse : SharedResponse<CreateClanResponse> {
    std::optional<ClanInfo> Clan;
    std::optional<::orbrush::ClanPlayer> ClanPlayer;
    static void Describe(Members& members);
};
struct GetMyClanDataResponse : SharedResponse<GetMyClanDataResponse> {
    std::optional<::orbrush::ClanPlayer> ClanPlayer;
    std::vector<::orbrush::ClanPlayer> ClanPlayerList; // none unless asked for, like the next
    std::vector<ClanChat> ClanChatList;
    static void Describe(Members& members);
};
struct GetAllClanPlayersResponse : SharedResponse<GetAllClanPlayersResponse> {
    std::vector<ClanPlayer> ClanPlayerList;
    static void Describe(Members& members);
};
struct KickClanPlayerResponse : SharedResponse<KickClanPlayerResponse> {
    std::optional<ClanPlayer> RemovedPlayer;
    static void Describe(Members& members);
};
struct QueryChatResponse : SharedResponse<QueryChatResponse> {
    std::vector<ClanChat> ChatList;
    std::optional<DateTime> NextFromDateUpdated;
    static void Describe(Members& members);
};
struct CreateChatResponse : SharedResponse<CreateChatResponse> {
    std::optional<ClanChat> Chat;
    std::vector<ClanChat> ChatList;
    std::optional<DateTime> NextFromDateUpdated;
    static void Describe(Members& members);
};

} // namespace orbrush
