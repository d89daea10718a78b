#include "game/clans/clan_api_handler.h"

#include "engine/object/component_type.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/clans/clan_calls.h"
#include "game/clans/clan_manager.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {
namespace {

const ComponentName<ClanApiHandler> HANDLER("ClanApiHandler");

constexpr const char* NOT_REPORTED = nullptr; // a refusal is no news

/// Whoever has a clan page open hears how each call has gone.
template <class Response, class Request>
void Call(ClanApiHandler& handler, const char* path, const Request& request, const char* problem,
          std::function<void(const CallAnswer<Response>&)> done) {
    const auto tell = [done](const CallAnswer<Response>& answer) {
        ClanManager::OnClanResponse(answer.arrived);
        done(answer);
    };
    handler.StartRoutine(CallService<Response>(path, request, tell, problem));
}

/// For calls whose reply is a player's new record.
std::function<void(const CallAnswer<JoinClanResponse>&)>
Hand(ClanApiHandler::Then<const ClanPlayer&> onComplete, ClanApiHandler::Then<> onFailed) {
    return [=](const CallAnswer<JoinClanResponse>& answer) {
        if (answer && answer->ClanPlayer) {
            if (onComplete)
                onComplete(*answer->ClanPlayer);
        } else if (onFailed) {
            onFailed();
        }
    };
}

} // namespace

// --- Clans

void ClanApiHandler::SendRequestToFetchClans(Then<Clans> onComplete) {
    SuggestClansRequest request;
    request.MaxLevel = UnlockManager::MaxLevelUnlocked();
    Call<SuggestClansResponse>(*this, ZibasAPI::CLAN_SUGGEST, request, "Suggest Clan Api Error:",
                               [=](const auto& answer) { onComplete(answer ? answer->ClanList : Clans()); });
}

void ClanApiHandler::SendRequestToSearchClans(const std::string& keyword, Then<Clans> onComplete) {
    SearchClansRequest request;
    request.Keyword = keyword;
    Call<SearchClansResponse>(
        *this, ZibasAPI::CLAN_SEARCH, request, "Search Clan Api Error:", [=](const auto& answer) {
            if (answer && answer->ClanList.empty())
                ZibLog::Warn("Error parsing CLAN_SEARCH_API_Response or ClanList is null.");
            onComplete(answer ? answer->ClanList : Clans());
        });
}

void ClanApiHandler::SendRequestToCreateClan(const ClanInfo& form, int myMaxLvl,
                                             Then<const ClanInfo&, const ClanPlayer&> onSuccess,
                                             Then<bool> onFailed) {
    CreateClanRequest request;
    request.ClanInfo = form;
    request.ClanPlayer.PlayerId = Zibas::FireAuthId();
    request.ClanPlayer.PlayerData = PlayerData::GetMyPlayerData();
    request.ClanPlayer.MaxLevel = myMaxLvl;
    Call<CreateClanResponse>(*this, ZibasAPI::CLAN_CREATE, request,
                             "Create Clan Api Error:", [=](const auto& answer) {
                                 if (answer && answer->Clan && answer->ClanPlayer)
                                     onSuccess(*answer->Clan, *answer->ClanPlayer);
                                 else
                                     onFailed(answer.Refusal() != 0);
                             });
}

void ClanApiHandler::SendRequestToEditClan(const std::string& clanId, const ClanEdit& edit,
                                           Then<bool, const ClanInfo&> onSuccess) {
    UpdateClanRequest request;
    request.ClanId = clanId;
    request.Name = edit.Name;
    request.Description = edit.Description;
    request.Type = edit.Type;
    request.IconId = edit.IconId;
    request.MinLevel = edit.MinLevel;
    Call<UpdateClanResponse>(*this, ZibasAPI::CLAN_UPDATE, request,
                             "Edit Clan Api Error:", [=](const auto& answer) {
                                 const bool isDone = answer && answer->Clan;
                                 onSuccess(isDone, isDone ? *answer->Clan : ClanInfo());
                             });
}

void ClanApiHandler::SendRequestToGetClanInfo(const std::string& clanId, Then<const ClanInfo&> onComplete,
                                              Then<> onFailed) {
    GetClanRequest request;
    request.ClanId = clanId;
    Call<GetClanResponse>(*this, ZibasAPI::CLAN_GET, request, "Get Clan Api Error:", [=](const auto& answer) {
        if (answer && answer->Clan)
            onComplete(*answer->Clan);
        else if (onFailed)
            onFailed();
    });
}

// --- The player

void ClanApiHandler::SendRequestToJoinOpenClan(const std::string& clanId, int myMaxLevel,
                                               Then<const ClanPlayer&> onComplete, Then<> onFailed) {
    JoinClanRequest request;
    request.MaxLevel = myMaxLevel;
    request.ClanId = clanId;
    request.PlayerData = PlayerData::GetMyPlayerData();
    Call(*this, ZibasAPI::CLAN_JOIN, request, "Join Clan Api Error:", Hand(onComplete, onFailed));
}

void ClanApiHandler::SendRequestToLeaveClan(Then<const ClanPlayer&> onComplete, Then<> onFailed) {
    Call(*this, ZibasAPI::CLAN_LEAVE, LeaveClanRequest(),
         "Leave Clan Api Error:", Hand(onComplete, onFailed));
}

void ClanApiHandler::SendRequestToGetMyClanData(bool fetchMessages,
                                                Then<const GetMyClanDataResponse&> onComplete,
                                                Then<bool> onFailed) {
    GetMyClanDataRequest request;
    request.IncludeChats = fetchMessages;
    Call<GetMyClanDataResponse>(*this, ZibasAPI::CLAN_GET_MY_CLAN_DATA, request, NOT_REPORTED,
                                [=](const auto& answer) {
                                    const bool isRefused = answer.arrived && !answer.text.empty();
                                    if (answer)
                                        return onComplete(*answer);
                                    if (isRefused)
                                        answer.Report("Get My Clan Data Api Error:");
                                    else if (answer.arrived)
                                        ZibLog::Warn("Empty or null message received in GetMyClanDataAPI.");
                                    if (onFailed)
                                        onFailed(isRefused);
                                });
}

void ClanApiHandler::SendRequestToUpdateClanPlayer(const std::string& clanId, std::optional<int> maxLevel,
                                                   int avtaarIconId, const std::string& name,
                                                   Then<const ClanPlayer&> onComplete) {
    UpdateClanPlayerRequest request;
    request.ClanId = clanId;
    request.MaxLevel = maxLevel.value_or(0);
    if (avtaarIconId >= 0 || !name.empty())
        request.PlayerData = {.AvtaarId = std::max(avtaarIconId, 0), .Name = name};
    StartRoutine(CallService(ZibasAPI::CLAN_UPDATE_CLAN_PLAYER, request, Hand(onComplete, nullptr),
                             "Update Clan Player Api Error:"));
}

// --- Mates

void ClanApiHandler::SendRequestToGetAllClanPlayers(const std::string& clanId, Then<Players> onComplete) {
    GetAllClanPlayersRequest request;
    request.ClanId = clanId;
    Call<GetAllClanPlayersResponse>(*this, ZibasAPI::CLAN_GET_ALL_CLAN_PLAYERS, request,
                                    "Get Clan Players Api Error:", [=](const auto& answer) {
                                        onComplete(answer ? answer->ClanPlayerList : Players());
                                    });
}

void ClanApiHandler::SendRequestToChangePlayerRole(const std::string& clanId, const std::string& playerId,
                                                   CLAN_PLAYER_ROLE role, Then<const ClanPlayer&> onComplete,
                                                   Then<> onFailed) {
    PlayerRoleChangeRequest request;
    request.ClanId = clanId;
    request.PlayerIdToUpdate = playerId;
    request.Role = role;
    StartRoutine(CallService(ZibasAPI::CLAN_PROMOTE_CLAN_PLAYER, request, Hand(onComplete, onFailed)));
}

void ClanApiHandler::SendRequestToKickClanPlayer(const std::string& playerId,
                                                 Then<const ClanPlayer&> onComplete, Then<> onFailed) {
    KickClanPlayerRequest request;
    request.PlayerIdToKick = playerId;
    Call<KickClanPlayerResponse>(*this, ZibasAPI::CLAN_KICK_CLAN_PLAYER, request, NOT_REPORTED,
                                 [=](const auto& answer) {
                                     if (answer.reply && answer->RemovedPlayer) // a refusal has none
                                         onComplete(*answer->RemovedPlayer);
                                     else if (onFailed)
                                         onFailed();
                                 });
}

} // namespace orbrush
