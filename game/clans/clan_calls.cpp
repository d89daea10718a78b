#include "game/clans/clan_calls.h"

#include "game/backend/zibas.h"

namespace orbrush {

// --- Requests

void SuggestClansRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("MaxLevel", &SuggestClansRequest::MaxLevel);
}
void SearchClansRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("Keyword", &SearchClansRequest::Keyword);
}
void CreateClanRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    ORBRUSH_MEMBERS(m, CreateClanRequest, ClanInfo, ClanPlayer);
}
void GetClanRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("ClanId", &GetClanRequest::ClanId);
}
void UpdateClanRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("ClanId", &UpdateClanRequest::ClanId);
    m.Add("Description", &UpdateClanRequest::Description).LeaveOutWhenEmpty();
    m.Add("Type", &UpdateClanRequest::Type).LeaveOutWhenEmpty().EnumerationByName();
    m.Add("Name", &UpdateClanRequest::Name).LeaveOutWhenEmpty();
    m.Add("IconId", &UpdateClanRequest::IconId).LeaveOutWhenEmpty();
    m.Add("MinLevel", &UpdateClanRequest::MinLevel).LeaveOutWhenEmpty();
}
void JoinClanRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    ORBRUSH_MEMBERS(m, JoinClanRequest, MaxLevel, ClanId, PlayerData);
}
void GetMyClanDataRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    ORBRUSH_MEMBERS(m, GetMyClanDataRequest, IncludeChats, IncludeClanPlayers);
}
void PlayerRoleChangeRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    ORBRUSH_MEMBERS(m, PlayerRoleChangeRequest, ClanId, PlayerIdToUpdate);
    m.Add("Role", &PlayerRoleChangeRequest::Role).EnumerationByName();
}
void KickClanPlayerRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("PlayerIdToKick", &KickClanPlayerRequest::PlayerIdToKick);
}
void UpdateClanPlayerRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("ClanId", &UpdateClanPlayerRequest::ClanId);
    m.Add("MaxLevel", &UpdateClanPlayerRequest::MaxLevel).LeaveOutWhenEmpty();
    m.Add("PlayerData", &UpdateClanPlayerRequest::PlayerData);
}
void QueryClanChatRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    ORBRUSH_MEMBERS(m, QueryClanChatRequest, ClanId, FromDateUpdated);
}

CreateChatRequest::CreateChatRequest(ClanChat message)
    : ClanChat(std::move(message)), GameId(Zibas::GameId()) {
    PlayerId = Zibas::FireAuthId();
}
void CreateChatRequest::Describe(Members& m) {
    ClanChat::Describe(m);
    m.Add("GameId", &CreateChatRequest::GameId).LeaveOutWhenEmpty();
    m.Add("FromDateUpdated", &CreateChatRequest::FromDateUpdated);
    m.Add("HoursToExpire", &CreateChatRequest::HoursToExpire).LeaveOutWhenEmpty();
}

// --- Replies

void SuggestClansResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("ClanList", &SuggestClansResponse::ClanList);
}
void GetClanResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("Clan", &GetClanResponse::Clan);
}
void JoinClanResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("ClanPlayer", &JoinClanResponse::ClanPlayer);
}
void CreateClanResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    ORBRUSH_MEMBERS(m, CreateClanResponse, Clan, ClanPlayer);
}
void GetMyClanDataResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    ORBRUSH_MEMBERS(m, GetMyClanDataResponse, ClanPlayer, ClanPlayerList, ClanChatList);
}
void GetAllClanPlayersResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("ClanPlayerList", &GetAllClanPlayersResponse::ClanPlayerList);
}
void KickClanPlayerResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("RemovedPlayer", &KickClanPlayerResponse::RemovedPlayer);
}
void QueryChatResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    ORBRUSH_MEMBERS(m, QueryChatResponse, ChatList, NextFromDateUpdated);
}
void CreateChatResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    ORBRUSH_MEMBERS(m, CreateChatResponse, Chat, ChatList, NextFromDateUpdated);
}

} // namespace orbrush
