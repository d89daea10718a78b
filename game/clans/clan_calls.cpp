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
    m.Add("ClanInfo", &CreateClanRequest::ClanInfo);
    m.Add("ClanPlayer", &CreateClanRequest::ClanPlayer);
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
    m.Add("MaxLevel", &JoinClanRequest::MaxLevel);
    m.Add("ClanId", &JoinClanRequest::ClanId);
    m.Add("PlayerData", &JoinClanRequest::PlayerData);
}
void GetMyClanDataRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("IncludeChats", &GetMyClanDataRequest::IncludeChats);
    m.Add("IncludeClanPlayers", &GetMyClanDataRequest::IncludeClanPlayers);
}
void PlayerRoleChangeRequest::Describe(Members& m) {
    APIRequest::Describe(m);
    m.Add("ClanId", &PlayerRoleChangeRequest::ClanId);
    m.Add("PlayerIdToUpdate", &PlayerRoleChangeRequest::PlayerIdToUpdate);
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
    m.Add("ClanId", &QueryClanChatRequest::ClanId);
    m.Add("FromDateUpdated", &QueryClanChatRequest::FromDateUpdated);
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
    m.Add("Clan", &CreateClanResponse::Clan);
    m.Add("ClanPlayer", &CreateClanResponse::ClanPlayer);
}
void GetMyClanDataResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("ClanPlayer", &GetMyClanDataResponse::ClanPlayer);
    m.Add("ClanPlayerList", &GetMyClanDataResponse::ClanPlayerList);
    m.Add("ClanChatList", &GetMyClanDataResponse::ClanChatList);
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
    m.Add("ChatList", &QueryChatResponse::ChatList);
    m.Add("NextFromDateUpdated", &QueryChatResponse::NextFromDateUpdated);
}
void CreateChatResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("Chat", &CreateChatResponse::Chat);
    m.Add("ChatList", &CreateChatResponse::ChatList);
    m.Add("NextFromDateUpdated", &CreateChatResponse::NextFromDateUpdated);
}

} // namespace orbrush
