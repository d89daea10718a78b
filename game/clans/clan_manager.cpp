#include "game/clans/clan_manager.h"

#include "engine/store/obscured_store.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/clans/chat/chat_manager.h"
#include "game/clans/clan_calls.h"
#include "game/clans/clan_price.h"
#include "game/clans/clan_reports.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/store/setting.h"
#include "game/core/testers/tester_commands.h"
#include "game/economy/unlock_manager.h"
#include "game/map/when_map_opens.h"
#include "game/services/constants.h"
#include "game/text/profanity_filter.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr const char* TUTORIAL_SHOWN = "IsClanTutorialShown";
constexpr float TRY_AGAIN = 3;       // seconds
constexpr float LOOK_UP_AGAIN = 10;  // seconds, as long as nobody answers
constexpr float REPORT_LEVEL_IN = 3; // after the map has opened
constexpr int LEVELS_TO_REPORT = 4;

ClanManager::Then<> OrNothing(ClanManager::Then<> call) {
    return call ? call : [] {};
}

/// For testers: what the chat's filter has against the names of clans.
void TellBadNames(const ClanManager::Clans& clans) {
    std::string found;
    for (const ClanInfo& clan : clans)
        if (ProfanityFilter::Instance()->IsProfaneText(clan.Name))
            found += (found.empty() ? "" : ", ") + clan.Name;
    ZibLog::Error("Blocked words found: " + found);
    ZibToast::Instance()->ShowAtOnce(std::to_string(clans.size()) +
                                     " clans. Bad names: " + (found.empty() ? "none" : found));
}

} // namespace

void ClanManager::Init() {
    api = &GetObject().Add<ClanApiHandler>();
    WhenMapOpens(this, [this] { MapOpened(); });
    ZibReachability::InternetAvailable.Add(this, [this] {
        if (!isLookedUp)
            LookUpClan();
    });
    Zibas::IdentityChanged.Add(this, &ClanManager::OnIdentityChanged);
    Zibas::OnConnected.Add(this, &ClanManager::SetUserJoinedAnyClan);
    ZibSetting::Instance()->OnAvtaarNameUpdate.Add(this, &ClanManager::OnPlayerNameUpdated);
    ZibSetting::Instance()->OnAvtaarIconIdUpdate.Add(this, &ClanManager::OnPlayerProfileUpdated);
    TesterCommands::AddSwitch("Clans", "Clan Test: ", ClanConstants::ClanTestForTesters, TesterPage::People);
    TesterCommands::Add({.group = "Clans",
                         .name = "Bad names",
                         .run = [this] { SendRequestToFetchClans(TellBadNames); },
                         .page = TesterPage::People,
                         .closesConsole = true});
    ClanChangeNotifier::RoleChangeInClan.Add(this, &ClanManager::OnUpdatePlayer);
    ClanChangeNotifier::KickPlayerInClan.Add(this, &ClanManager::RemovePlayer);
}

// --- What is known

bool ClanManager::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= ClanConstants::CLAN_UNLOCK_LEVEL;
}
bool ClanManager::IsClanTutorialShown() {
    return App().obscuredStore->GetBool(TUTORIAL_SHOWN);
}
void ClanManager::SetClanTutorialShown() {
    App().obscuredStore->SetBool(TUTORIAL_SHOWN, true);
}
bool ClanManager::IsTutorialAvailable() const {
    return IsUnlocked() && !IsClanTutorialShown() && Zibas::IsUserAuthorized() && !AmIPartOfClan();
}

bool ClanManager::IsRequested(const std::string& clanId) const {
    return mPlayer && !mPlayer->IsMember() && !clanId.empty() && mPlayer->ClanId == clanId;
}
bool ClanManager::CanEditClan() const {
    return MyRoleInClan() == CLAN_PLAYER_ROLE::Leader || MyRoleInClan() == CLAN_PLAYER_ROLE::CoLeader;
}
CLAN_PLAYER_ROLE ClanManager::MyRoleInClan() const {
    return mPlayer ? mPlayer->Role() : CLAN_PLAYER_ROLE::Pending;
}
CLAN_PLAYER_ROLE ClanManager::GetMyClanPlayerRole(const std::string& playerId) const {
    const auto found = mClanPlayers.find(playerId);
    return found == mClanPlayers.end() ? CLAN_PLAYER_ROLE::Elder : found->second.Role();
}
std::optional<PlayerData> ClanManager::GetMyClanPlayer(const std::string& playerId) const {
    const auto found = mClanPlayers.find(playerId);
    return found == mClanPlayers.end() ? std::nullopt : std::optional(found->second.PlayerData);
}

void ClanManager::OnUpdatePlayer(const ClanPlayer& player) {
    if (const auto found = mClanPlayers.find(player.PlayerId); found != mClanPlayers.end())
        found->second = player;
}
void ClanManager::SetMyClanPlayersInfo(const Players& list) {
    mClanPlayers.clear();
    for (const ClanPlayer& player : list)
        mClanPlayers[player.PlayerId] = player;
}
void ClanManager::ResetPreviousData() {
    mPlayer.reset();
    mClanInfo.reset();
    myLocalClanInfo.reset();
    mClanPlayers.clear();
    fetchMessages = true;
    ++stay;
    ChatManager::Instance()->ResetPreviousData();
}

// --- News from the service

void ClanManager::MapOpened() {
    if (ChatManager::Instance()->IsReady() || ChatManager::Instance()->AwaitsHelp())
        fetchMessages = true;
    myLocalClanInfo.reset();
    isLookedUp = false;
    LookUpClan();
    Delay(REPORT_LEVEL_IN, [this] { UpdateMyMaxLevelInClan(); });
}

void ClanManager::LookUpClan() {
    lookingUp.Stop();
    lookingUp = StartRoutine(AskForClan());
}

/// Until all of the clan is here, or there is none: the network may come later than the player.
Routine ClanManager::AskForClan() {
    while (!isLookedUp && IsUnlocked() && Constants::Levels::IsMap() &&
           (IsUserJoinedAnyClan || ClanPrice::IsOnItsWay())) {
        FetchMyClanData([this] { isLookedUp = true; });
        co_await Seconds(LOOK_UP_AGAIN);
        co_await Until([this] { return !IsAsking(); });
    }
}

/// Clans belong to the account.
void ClanManager::OnIdentityChanged() {
    ForgetClan();
    IsUserJoinedAnyClan = true;
    isLookedUp = false;
    LookUpClan();
}

void ClanManager::ForgetClan() {
    const bool wasInClan = AmIPartOfClan();
    ResetPreviousData();
    if (wasInClan)
        ClanChangeNotifier::ClanLeft();
}

void ClanManager::TellOfEnd() {
    if (AmIPartOfClan())
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_CLAN_REMOVED));
    ForgetClan();
}

void ClanManager::FetchMyClanData(Then<> wholeClanDataLoaded, Then<> onFailed) {
    if (!Zibas::IsUserAuthorized() || !IsUnlocked())
        return OrNothing(onFailed)();
    ++asked;
    api->SendRequestToGetMyClanData(
        fetchMessages,
        [=, this, now = stay](const GetMyClanDataResponse& reply) {
            --asked;
            if (now == stay && !isFounding)
                OnMyClanData(reply, OrNothing(wholeClanDataLoaded), OrNothing(onFailed));
            else
                OrNothing(onFailed)();
        },
        [=, this](bool isRefused) {
            --asked;
            if (isRefused)
                IsUserJoinedAnyClan = false;
            OrNothing(onFailed)();
        });
}

/// Who had a clan, or waited for one, and has none any more was removed or turned down, or the clan has
/// ended.
void ClanManager::OnMyClanData(const GetMyClanDataResponse& reply, Then<> onLoaded, Then<> onFailed) {
    ClanPrice::Settle(reply.ClanPlayer && reply.ClanPlayer->IsMember() &&
                      reply.ClanPlayer->Role() == CLAN_PLAYER_ROLE::Leader);
    if (!reply.ClanPlayer || !reply.ClanPlayer->ClanData || reply.ClanPlayer->ClanId.empty()) {
        if (mPlayer)
            TellOfEnd();
        return onLoaded();
    }
    // Whoever was let in, or isn't known yet to have a clan, may be looking for one.
    const bool isNews = !AmIPartOfClan() && reply.ClanPlayer->IsMember();
    mPlayer = reply.ClanPlayer;
    if (!reply.ClanPlayerList.empty())
        SetMyClanPlayersInfo(reply.ClanPlayerList);
    if (!reply.ClanChatList.empty())
        ChatManager::Instance()->FirstTimeMessagesLoaded(reply.ClanChatList);
    fetchMessages = false;
    IsUserJoinedAnyClan = true;
    FetchMyClanInfo(
        [=] {
            onLoaded();
            if (isNews)
                ClanChangeNotifier::ClanJoined();
        },
        onFailed);
}

/// An edit that the service doesn't know yet stays on the screen.
void ClanManager::FetchMyClanInfo(Then<> onSuccess, Then<> onFailed) {
    api->SendRequestToGetClanInfo(
        mPlayer->ClanId,
        [=, this, now = stay](const ClanInfo& clan) {
            if (now != stay)
                return OrNothing(onFailed)();
            mClanInfo = clan;
            if (myLocalClanInfo && clan.LooksLike(*myLocalClanInfo))
                myLocalClanInfo.reset();
            if (myLocalClanInfo)
                changeLocalClanInfo(*myLocalClanInfo);
            onSuccess();
        },
        onFailed);
}

// --- Other clans

void ClanManager::SendRequestToFetchClans(Then<Clans> onSuccess) {
    api->SendRequestToFetchClans(std::move(onSuccess));
}
void ClanManager::SendRequestToSearchClans(const std::string& keyword, Then<Clans> onSuccess) {
    api->SendRequestToSearchClans(keyword, std::move(onSuccess));
}
void ClanManager::SendRequestToGetClanPlayers(const std::string& clanId, Then<Players> onSuccess) {
    api->SendRequestToGetAllClanPlayers(clanId, std::move(onSuccess));
}

// --- Coming and going

void ClanManager::SendRequestToJoinOpenClan(const std::string& clanId, Then<int> OnFailed) {
    api->SendRequestToJoinOpenClan(
        clanId, UnlockManager::MaxLevelUnlocked(), [this](const ClanPlayer& player) { OnClanJoined(player); },
        [=, this](int why) { OnTurnedAway(why, OnFailed); });
}

/// The clan is full, or the player has joined another one on another device.
void ClanManager::OnTurnedAway(int why, Then<int> onFailed) {
    const auto tell = [=] {
        if (onFailed)
            onFailed(why);
    };
    if (why != TAKEN)
        return tell();
    FetchMyClanData(
        [=, this] {
            if (!AmIPartOfClan())
                tell();
        },
        tell);
}

void ClanManager::OnClanJoined(const ClanPlayer& player) {
    ZibLog::Info("Clan Join Success");
    ResetPreviousData();
    mPlayer = player;
    FetchNewClan();
    SendClanJoinEvent(NameOf(player.IsMember() ? CLAN_TYPE::Open : CLAN_TYPE::Closed));
}

/// The player is in, so the pages that wait for it mustn't be left waiting.
void ClanManager::FetchNewClan(Then<> then) {
    FetchMyClanData(
        [=] {
            ClanChangeNotifier::ClanJoined();
            OrNothing(then)();
        },
        [=, this, now = stay] {
            Delay(TRY_AGAIN, [=, this] {
                if (now == stay)
                    FetchNewClan(then);
                else
                    OrNothing(then)();
            });
        });
}

void ClanManager::SendRequestToLeaveClan(Then<> onSuccess, Then<> onFailed) {
    api->SendRequestToLeaveClan(
        [=, this](const ClanPlayer& player) {
            OnClanLeft(player);
            OrNothing(onSuccess)();
        },
        onFailed);
}

void ClanManager::OnClanLeft(const ClanPlayer& player) {
    ResetPreviousData();
    mPlayer = player;
    ClanChangeNotifier::ClanLeft();
    SendClanLeaveEvent();
}

// --- Mates

void ClanManager::SendRequestToChangePlayerRoleClan(const std::string& clanId, const std::string& playerId,
                                                    CLAN_PLAYER_ROLE role, Then<> onFailed) {
    api->SendRequestToChangePlayerRole(
        clanId, playerId, role,
        [](const ClanPlayer& player) { ClanChangeNotifier::RoleChangeInClan(player); }, onFailed);
}

void ClanManager::SendRequestToKickPlayerClan(const std::string& playerId, Then<> onFailed) {
    api->SendRequestToKickClanPlayer(
        playerId, [](const ClanPlayer& player) { ClanChangeNotifier::KickPlayerInClan(player); }, onFailed);
}

// --- What the clan knows of the player

void ClanManager::UpdateMyMaxLevelInClan() {
    const int level = UnlockManager::MaxLevelUnlocked();
    if (mPlayer && level >= mPlayer->MaxLevel + LEVELS_TO_REPORT)
        UpdateMyPlayerDataInClan(level, -1, "");
}

void ClanManager::UpdateMyPlayerDataInClan(std::optional<int> maxLevel, int avtarIconId,
                                           const std::string& avtaarName) {
    if (!Zibas::IsUserAuthorized() || !AmIPartOfClan())
        return;
    api->SendRequestToUpdateClanPlayer(mPlayer->ClanId, maxLevel, avtarIconId, avtaarName,
                                       [this, now = stay](const ClanPlayer& player) {
                                           if (now == stay)
                                               mPlayer = player;
                                       });
}

} // namespace orbrush
