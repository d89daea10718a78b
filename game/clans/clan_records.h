#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/players/player_data.h"

#include <optional>
#include <string>
#include <vector>

/// What the game and the makers' service tell each other about clans. What others have written in them is
/// plain text, never markup.
namespace orbrush {

enum class CLAN_TYPE { Open, Closed };
/// Who is Pending has asked to come in, and is no member yet.
enum class CLAN_PLAYER_ROLE { Leader, CoLeader, Elder, Member, Pending };
enum class CHAT_TYPE {
    Text,
    Animoji,
    GiftRequest,
    GiftDonation,
    PassGift,
    MemberJoin,
    MemberLeft,
    RoleChange
};
enum class CLAN_ACTIVITY { Low, Medium, High };
enum class CLAN_GIFT_TYPE { Moves_5, Life };
EnumNames NamesOf(CLAN_TYPE);
EnumNames NamesOf(CLAN_PLAYER_ROLE);
EnumNames NamesOf(CHAT_TYPE);
EnumNames NamesOf(CLAN_ACTIVITY);
EnumNames NamesOf(CLAN_GIFT_TYPE);

struct ClanInfo {
    std::string Name, Description;
    int IconId = 0; // of ClanAssetsHandler's
    int MinLevel = 0;
    CLAN_TYPE Type = CLAN_TYPE::Open;
    // --- The service's own
    std::string ClanId;
    int TotalScore = 0, TotalStars = 0, WeeklyHelps = 0, TotalHelps = 0, TotalMembers = 0;

    CLAN_ACTIVITY GetActivity() const;
    /// In all that its leaders can change.
    bool LooksLike(const ClanInfo& other) const;
    static void Describe(Members& members);
};

/// A player's standing in a clan.
struct ClanData {
    CLAN_PLAYER_ROLE Role = CLAN_PLAYER_ROLE::Pending;
    std::optional<DateTime> DateJoined, DateLeft;
    std::string LastClan;
    int WeeklyHelps = 0, TotalHelps = 0;
    static void Describe(Members& members);
};

struct ClanPlayer {
    std::string PlayerId, ClanId; // no ClanId: in none
    std::optional<::orbrush::ClanData> ClanData, LastClanData;
    ::orbrush::PlayerData PlayerData;
    int MaxLevel = 0, TotalScore = 0, TotalStars = 0, WeeklyHelps = 0, TotalHelps = 0;

    /// Pending where the service doesn't say.
    CLAN_PLAYER_ROLE Role() const { return ClanData ? ClanData->Role : CLAN_PLAYER_ROLE::Pending; }
    bool IsMember() const { return !ClanId.empty() && Role() != CLAN_PLAYER_ROLE::Pending; }
    static void Describe(Members& members);
};

// --- Their chat

struct ChatTextData {
    std::string Message;
    static void Describe(Members& members);
};
struct ChatAnimojiData {
    std::string AnimojiId;
    static void Describe(Members& members);
};
struct DonorData {
    std::string PlayerId, DateDonated;
    int Count = 0;
    static void Describe(Members& members);
};
struct ChatGiftRequestData {
    CLAN_GIFT_TYPE RequestItem = CLAN_GIFT_TYPE::Moves_5;
    int MaxCount = 0, MaxDonationPerPlayer = 0;
    int Count = 0; // that it has got
    std::vector<DonorData> DonorList;
    static void Describe(Members& members);
};
struct ChatGiftDonationData {
    std::string GiftRequestChatId; // the MessageId of what is answered
    int Count = 0;
    static void Describe(Members& members);
};
struct ChatPassGiftData {
    static void Describe(Members&) {}
};
struct ChatMemberJoinData {
    CLAN_PLAYER_ROLE Role = CLAN_PLAYER_ROLE::Member; // Pending: only asks to come in
    std::string MemberJoinPlayerId, ApproverPlayerId;
    PlayerData MemberJoinPlayerData, ApproverPlayerData;
    static void Describe(Members& members);
};
struct ChatMemberLeftData {
    CLAN_PLAYER_ROLE MemberLeftPlayerRole = CLAN_PLAYER_ROLE::Member;
    std::string MemberLeftPlayerId, ApproverPlayerId; // with an approver, he was removed
    PlayerData MemberLeftPlayerData, ApproverPlayerData;
    static void Describe(Members& members);
};
struct ChatRoleChangeData {
    CLAN_PLAYER_ROLE OldRole = CLAN_PLAYER_ROLE::Member, NewRole = CLAN_PLAYER_ROLE::Member;
    std::string RoleChangePlayerId, ApproverPlayerId;
    PlayerData RoleChangePlayerData, ApproverPlayerData;
    static void Describe(Members& members);
};

/// A message of the chat. Of the records above, it has the one that belongs to its type.
struct ClanChat {
    std::string ClanId, PlayerId, DateExpiry, MessageId;
    CHAT_TYPE Type = CHAT_TYPE::Text;
    std::optional<ChatTextData> TextData;
    std::optional<ChatAnimojiData> AnimojiData;
    std::optional<ChatGiftRequestData> GiftRequestData;
    std::optional<ChatGiftDonationData> GiftDonationData;
    std::optional<ChatPassGiftData> PassGiftData;
    std::optional<ChatMemberJoinData> MemberJoinData;
    std::optional<ChatMemberLeftData> MemberLeftData;
    std::optional<ChatRoleChangeData> RoleChangeData;

    /// It holds what its type promises: what comes from outside needn't.
    bool IsWhole() const;
    /// Whom it is about, or who has written it.
    const std::string& SenderId() const;
    /// A player who asks to come in.
    bool IsJoinRequest() const { return MemberJoinData && MemberJoinData->Role == CLAN_PLAYER_ROLE::Pending; }
    bool IsHelpedBy(const std::string& playerId) const;
    static void Describe(Members& members);
};

} // namespace orbrush
