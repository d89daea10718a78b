#include "game/clans/clan_records.h"

#include "game/core/log.h"

#include <algorithm>
#include <array>

namespace orbrush {

EnumNames NamesOf(CLAN_TYPE) {
    return {{"Open", 0}, {"Closed", 1}};
}
EnumNames NamesOf(CLAN_PLAYER_ROLE) {
    return {{"Leader", 0}, {"CoLeader", 1}, {"Elder", 2}, {"Member", 3}, {"Pending", 4}};
}
EnumNames NamesOf(CHAT_TYPE) {
    return {{"Text", 0},     {"Animoji", 1},    {"GiftRequest", 2}, {"GiftDonation", 3},
            {"PassGift", 4}, {"MemberJoin", 5}, {"MemberLeft", 6},  {"RoleChange", 7}};
}
EnumNames NamesOf(CLAN_ACTIVITY) {
    return {{"Low", 0}, {"Medium", 1}, {"High", 2}};
}
EnumNames NamesOf(CLAN_GIFT_TYPE) {
    return {{"Moves_5", 0}, {"Life", 1}};
}

// --- Clans and their members

CLAN_ACTIVITY ClanInfo::GetActivity() const {
    if (TotalHelps == 0 || TotalMembers == 0)
        return CLAN_ACTIVITY::Low;
    constexpr float DAYS = 7;
    const float activity = float(TotalHelps) * 100 / (float(TotalMembers) * DAYS);
    ZibLog::Dbg(">>>activity :" + std::to_string(activity));
    return activity <= 100   ? CLAN_ACTIVITY::Low
           : activity <= 200 ? CLAN_ACTIVITY::Medium
                             : CLAN_ACTIVITY::High;
}

bool ClanInfo::LooksLike(const ClanInfo& other) const {
    return Name == other.Name && Description == other.Description && Type == other.Type &&
           IconId == other.IconId && MinLevel == other.MinLevel;
}

void ClanInfo::Describe(Members& m) {
    m.Add("Name", &ClanInfo::Name);
    m.Add("Description", &ClanInfo::Description);
    m.Add("IconId", &ClanInfo::IconId);
    m.Add("MinLevel", &ClanInfo::MinLevel);
    m.Add("Type", &ClanInfo::Type).EnumerationByName();
    m.Add("ClanId", &ClanInfo::ClanId).LeaveOutWhenEmpty();
    m.Add("TotalScore", &ClanInfo::TotalScore).LeaveOutWhenEmpty();
    m.Add("TotalStars", &ClanInfo::TotalStars).LeaveOutWhenEmpty();
    m.Add("WeeklyHelps", &ClanInfo::WeeklyHelps).LeaveOutWhenEmpty();
    m.Add("TotalHelps", &ClanInfo::TotalHelps).LeaveOutWhenEmpty();
    m.Add("TotalMembers", &ClanInfo::TotalMembers).LeaveOutWhenEmpty();
}

void ClanData::Describe(Members& m) {
    m.Add("Role", &ClanData::Role).EnumerationByName();
    m.Add("DateJoined", &ClanData::DateJoined).LeaveOutWhenEmpty();
    m.Add("DateLeft", &ClanData::DateLeft).LeaveOutWhenEmpty();
    m.Add("LastClan", &ClanData::LastClan).LeaveOutWhenEmpty();
    m.Add("WeeklyHelps", &ClanData::WeeklyHelps).LeaveOutWhenEmpty();
    m.Add("TotalHelps", &ClanData::TotalHelps).LeaveOutWhenEmpty();
}

void ClanPlayer::Describe(Members& m) {
    m.Add("PlayerId", &ClanPlayer::PlayerId).LeaveOutWhenEmpty();
    m.Add("ClanId", &ClanPlayer::ClanId).LeaveOutWhenEmpty();
    m.Add("ClanData", &ClanPlayer::ClanData).LeaveOutWhenEmpty();
    m.Add("LastClanData", &ClanPlayer::LastClanData).LeaveOutWhenEmpty();
    m.Add("PlayerData", &ClanPlayer::PlayerData);
    m.Add("MaxLevel", &ClanPlayer::MaxLevel).LeaveOutWhenEmpty();
    m.Add("TotalScore", &ClanPlayer::TotalScore).LeaveOutWhenEmpty();
    m.Add("TotalStars", &ClanPlayer::TotalStars).LeaveOutWhenEmpty();
    m.Add("WeeklyHelps", &ClanPlayer::WeeklyHelps).LeaveOutWhenEmpty();
    m.Add("TotalHelps", &ClanPlayer::TotalHelps).LeaveOutWhenEmpty();
}

// --- Their chat

bool ClanChat::IsWhole() const {
    // As the types are numbered.
    const std::array parts = {TextData.has_value(),        AnimojiData.has_value(),
                              GiftRequestData.has_value(), GiftDonationData.has_value(),
                              PassGiftData.has_value(),    MemberJoinData.has_value(),
                              MemberLeftData.has_value(),  RoleChangeData.has_value()};
    const auto type = size_t(Type);
    return type < parts.size() && parts[type] && std::ranges::count(parts, true) == 1;
}

const std::string& ClanChat::SenderId() const {
    return MemberJoinData   ? MemberJoinData->MemberJoinPlayerId
           : MemberLeftData ? MemberLeftData->MemberLeftPlayerId
           : RoleChangeData ? RoleChangeData->RoleChangePlayerId
                            : PlayerId;
}

bool ClanChat::IsHelpedBy(const std::string& playerId) const {
    return GiftRequestData && std::ranges::any_of(GiftRequestData->DonorList, [&](const auto& donor) {
               return donor.PlayerId == playerId;
           });
}

void ClanChat::Describe(Members& m) {
    m.Add("ClanId", &ClanChat::ClanId).LeaveOutWhenEmpty();
    m.Add("Type", &ClanChat::Type).EnumerationByName();
    m.Add("PlayerId", &ClanChat::PlayerId).LeaveOutWhenEmpty();
    m.Add("DateExpiry", &ClanChat::DateExpiry).LeaveOutWhenEmpty();
    m.Add("TextData", &ClanChat::TextData);
    m.Add("AnimojiData", &ClanChat::AnimojiData);
    m.Add("GiftRequestData", &ClanChat::GiftRequestData);
    m.Add("GiftDonationData", &ClanChat::GiftDonationData);
    m.Add("PassGiftData", &ClanChat::PassGiftData);
    m.Add("MessageId", &ClanChat::MessageId).LeaveOutWhenEmpty();
    m.Add("MemberJoinData", &ClanChat::MemberJoinData);
    m.Add("MemberLeftData", &ClanChat::MemberLeftData);
    m.Add("RoleChangeData", &ClanChat::RoleChangeData);
}

void ChatTextData::Describe(Members& m) {
    m.Add("Message", &ChatTextData::Message);
}
void ChatAnimojiData::Describe(Members& m) {
    m.Add("AnimojiId", &ChatAnimojiData::AnimojiId);
}
void DonorData::Describe(Members& m) {
    m.Add("PlayerId", &DonorData::PlayerId);
    m.Add("DateDonated", &DonorData::DateDonated);
    m.Add("Count", &DonorData::Count);
}
void ChatGiftRequestData::Describe(Members& m) {
    m.Add("RequestItem", &ChatGiftRequestData::RequestItem).EnumerationByName();
    m.Add("MaxCount", &ChatGiftRequestData::MaxCount);
    m.Add("MaxDonationPerPlayer", &ChatGiftRequestData::MaxDonationPerPlayer).LeaveOutWhenEmpty();
    m.Add("Count", &ChatGiftRequestData::Count).LeaveOutWhenEmpty();
    m.Add("DonorList", &ChatGiftRequestData::DonorList).LeaveOutWhenEmpty();
}
void ChatGiftDonationData::Describe(Members& m) {
    m.Add("GiftRequestChatId", &ChatGiftDonationData::GiftRequestChatId);
    m.Add("Count", &ChatGiftDonationData::Count);
}
void ChatMemberJoinData::Describe(Members& m) {
    m.Add("Role", &ChatMemberJoinData::Role).EnumerationByName();
    m.Add("MemberJoinPlayerId", &ChatMemberJoinData::MemberJoinPlayerId);
    m.Add("MemberJoinPlayerData", &ChatMemberJoinData::MemberJoinPlayerData);
    m.Add("ApproverPlayerId", &ChatMemberJoinData::ApproverPlayerId);
    m.Add("ApproverPlayerData", &ChatMemberJoinData::ApproverPlayerData);
}
void ChatMemberLeftData::Describe(Members& m) {
    m.Add("MemberLeftPlayerRole", &ChatMemberLeftData::MemberLeftPlayerRole).EnumerationByName();
    m.Add("MemberLeftPlayerId", &ChatMemberLeftData::MemberLeftPlayerId);
    m.Add("MemberLeftPlayerData", &ChatMemberLeftData::MemberLeftPlayerData);
    m.Add("ApproverPlayerId", &ChatMemberLeftData::ApproverPlayerId);
    m.Add("ApproverPlayerData", &ChatMemberLeftData::ApproverPlayerData);
}
void ChatRoleChangeData::Describe(Members& m) {
    m.Add("OldRole", &ChatRoleChangeData::OldRole).EnumerationByName();
    m.Add("NewRole", &ChatRoleChangeData::NewRole).EnumerationByName();
    m.Add("RoleChangePlayerId", &ChatRoleChangeData::RoleChangePlayerId);
    m.Add("RoleChangePlayerData", &ChatRoleChangeData::RoleChangePlayerData);
    m.Add("ApproverPlayerId", &ChatRoleChangeData::ApproverPlayerId);
    m.Add("ApproverPlayerData", &ChatRoleChangeData::ApproverPlayerData);
}

} // namespace orbrush
