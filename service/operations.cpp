#include "service/operations.h"

#include "service/accounts/accounts.h"
#include "service/accounts/claims.h"
#include "service/accounts/credentials.h"
#include "service/accounts/social.h"
#include "service/chat/chats.h"
#include "service/clan_life/clan_life.h"
#include "service/clans/clans.h"
#include "service/devices/device_sync.h"
#include "service/friends/links.h"
#include "service/progress/scores.h"
#include "service/tournaments/tournaments.h"

namespace orbrush::service {
namespace {

/// For whom it makes a difference what the invented members have done since the last look.
constexpr Operation InClan(std::string_view path, Reply (*run)(const Call&),
                           void (*before)(const Call&) = ClanLife::CatchUpWithCaller) {
    return {path, run, Operation::KNOWN, Operation::BY_STATUS, before};
}

constexpr Operation OPERATIONS[] = {
    {"/AccountAPI/anonymous", BeginAnonymous, Operation::ANYBODY},
    {"/AccountAPI/current", CurrentAccount, Operation::ANYBODY},
    {"/AccountAPI/link", LinkLogin},
    {"/AccountAPI/signIn", SignIn, Operation::ANYBODY},
    {"/AccountAPI/signOut", SignOut},
    {"/AccountAPI/methods", LoginMethods},
    {"/AccountAPI/provider", SignInAtProvider},
    {"/AccountAPI/friends", Friends},
    {"/AccountAPI/leaderboard", Leaderboard},
    {"/AccountAPI/identity", Identity},
    {"/AccountAPI/claim", Claim},

    {"/CredentialAPI/sendOtp", SendCode},
    {"/CredentialAPI/validateOtp", CheckCode},
    {"/CredentialAPI/getEmailCred", EmailPassword},

    {"/UserDeviceSyncAPI/", SyncDevice},

    {"/LinkFriendsAPI/get", GetLinks},
    {"/LinkFriendsAPI/save", SaveLink},

    {"/StarTourneyAPI/getLeaderboard", GetTourneyBoards, Operation::KNOWN, Operation::BY_HTTP},
    {"/StarTourneyAPI/saveScore", SaveTourneyScore},

    {"/ClansAPI/suggest", SuggestClans},
    {"/ClansAPI/search", SearchClans},
    InClan("/ClansAPI/create", CreateClan),
    {"/ClansAPI/get", GetClan},
    InClan("/ClansAPI/update", UpdateClan),
    InClan("/ClansAPI/join", JoinClan, CatchUpToJoin),
    InClan("/ClansAPI/leave", LeaveClan),
    {"/ClansAPI/getAllClanPlayers", GetClanPlayers},
    InClan("/ClansAPI/getMyClanData", GetMyClan),
    InClan("/ClansAPI/updateClanPlayer", UpdateClanPlayer),
    InClan("/ClansAPI/promoteClanPlayer", PromoteClanPlayer),
    InClan("/ClansAPI/kickClanPlayer", KickClanPlayer),
    InClan("/ClansAPI/getClanChats", GetClanChats),
    InClan("/ClansAPI/createClanChat", CreateClanChat),

    {"/ScoreAPI/get", GetScores, Operation::KNOWN, Operation::BY_HTTP},
    {"/ScoreAPI/save", SaveScores, Operation::KNOWN, Operation::BY_HTTP},
    {"/LoadScoreAPI/", GetScores, Operation::KNOWN, Operation::BY_HTTP},
    {"/SaveScoreAPI/", SaveScores, Operation::KNOWN, Operation::BY_HTTP},
};

} // namespace

const Operation* Operation::Find(std::string_view path) {
    for (const Operation& operation : OPERATIONS)
        if (operation.path == path)
            return &operation;
    return nullptr;
}

} // namespace orbrush::service
