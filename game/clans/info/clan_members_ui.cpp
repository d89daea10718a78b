#include "game/clans/info/clan_members_ui.h"

#include "engine/object/object.h"
#include "game/clans/clan_manager.h"
#include "game/clans/info/clan_player_row_ui.h"
#include "game/clans/while_open.h"
#include "game/core/string_lib.h"
#include "game/players/player_row.h"
#include "game/players/profile_handler.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ClanMembersUI> MEMBERS("ClanMembersUI");
constexpr const char* NOT_COUNTED = "-";

PlayerCard CardOf(const ClanPlayer& player) {
    return ClanPlayerRowUI::IsMe(player) ? ProfileHandler::Instance()->GetCard()
                                         : player.PlayerData.ToCard(player.PlayerId);
}

bool IsWaiting(const ClanPlayer& player) {
    return player.Role() == CLAN_PLAYER_ROLE::Pending;
}

} // namespace

void ClanMembersUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanMembersUI, itemRef, playerInfoObj, promoteBtn, demoteBtn, kickBtn, clanCapacity,
                     clanScore, company, loadingPanel, retry);
    m.Operation("FetchPlayers", &ClanMembersUI::FetchPlayers);
    m.Operation("OnPromotePlayer", &ClanMembersUI::OnPromotePlayer);
    m.Operation("OnDemotePlayer", &ClanMembersUI::OnDemotePlayer);
    m.Operation("KickOutPlayer", &ClanMembersUI::KickOutPlayer);
}

void ClanMembersUI::OnCreated() {
    ClanChangeNotifier::RoleChangeInClan.Add(this, &ClanMembersUI::OnRoleChangeInClan);
    ClanChangeNotifier::KickPlayerInClan.Add(this, &ClanMembersUI::OnSuccessPlayerKick);
}

// --- The list

void ClanMembersUI::Show(const ClanInfo& clanInfo) {
    clan = clanInfo;
    clanCapacity->Set(NOT_COUNTED);
    clanScore->Set(NOT_COUNTED);
    FetchPlayers();
}

void ClanMembersUI::FetchPlayers() {
    loadingPanel->SetActive(true);
    retry->SetActive(false);
    ClanManager::Instance()->SendRequestToGetClanPlayers(clan.ClanId,
                                                         WhileOpen(this, &ClanMembersUI::AddPlayersToScroll));
}

/// Nobody is in no clan: then the call has failed.
void ClanMembersUI::AddPlayersToScroll(std::vector<ClanPlayer> players) {
    loadingPanel->SetActive(false);
    retry->SetActive(players.empty());
    if (players.empty())
        return;
    std::ranges::stable_sort(players, std::greater(), &ClanPlayer::MaxLevel);
    clanPlayers = std::move(players);
    ShowRows();
}

/// Who waits to be let in is no member yet.
void ClanMembersUI::ShowRows() {
    playerInfoObj->SetActive(false);
    chosen = nullptr;
    isAsking = false;
    for (const Ref<Object>& row : rows)
        row->Destroy();
    rows.clear();
    int rank = 0;
    for (const ClanPlayer& player : clanPlayers) {
        if (IsWaiting(player))
            continue;
        ++rank;
        const Ref<PlayerRow> row = itemRef->AddCopy(CardOf(player));
        row->GetObject().name = "Member" + std::to_string(rank);
        const Ref<ClanPlayerRowUI> member = row->GetObject().Get<ClanPlayerRowUI>();
        member->SetData(player, rank, clan.MinLevel);
        member->AllowOptions(OptionsFor(player) != Options());
        rows.push_back(&row->GetObject());
    }
    constexpr size_t A_FEW = 3;
    company->SetActive(rows.size() <= A_FEW);
    company->SetAsLastSibling();
    ShowSums();
}

void ClanMembersUI::ShowSums() {
    int score = 0;
    for (const ClanPlayer& player : clanPlayers)
        if (!IsWaiting(player))
            score += ClanPlayerRowUI::LevelOf(player);
    clanScore->Set(ZibStringLib::getNumberString(score));
    clanCapacity->Set(std::to_string(rows.size()) + "/" +
                      std::to_string(ClanConstants::GetClanMaximumCapacity()));
}

// --- What leaders can do

ClanMembersUI::Options ClanMembersUI::OptionsFor(CLAN_PLAYER_ROLE mine, CLAN_PLAYER_ROLE his, bool isMe,
                                                 bool hasCoLeader) {
    using enum CLAN_PLAYER_ROLE;
    const bool amLeader = mine == Leader;
    return {.promote = amLeader && his != Leader && his != CoLeader && !hasCoLeader,
            .demote = amLeader && his == CoLeader,
            .kick = !isMe && (amLeader || (mine == CoLeader && his != Leader))};
}

bool ClanMembersUI::GetClanHaveCoLeader() const {
    return std::ranges::count(clanPlayers, CLAN_PLAYER_ROLE::CoLeader, &ClanPlayer::Role) > 0;
}

ClanMembersUI::Options ClanMembersUI::OptionsFor(const ClanPlayer& player) const {
    const ClanManager& manager = *ClanManager::Instance();
    if (!manager.IsThisMyClan(clan.ClanId))
        return {};
    return OptionsFor(manager.MyRoleInClan(), player.Role(), ClanPlayerRowUI::IsMe(player),
                      GetClanHaveCoLeader());
}

/// A second touch on the same one takes the buttons away.
void ClanMembersUI::OnPlayerInfo(const ClanPlayerRowUI& row) {
    const bool wasOpen = playerInfoObj->IsActive() && chosen == &row;
    playerInfoObj->SetActive(false);
    if (wasOpen || isAsking)
        return;
    chosen = &row;
    const Options options = OptionsFor(row.Player());
    promoteBtn->SetActive(options.promote);
    demoteBtn->SetActive(options.demote);
    kickBtn->SetActive(options.kick);
    playerInfoObj->SetAsLastSibling();
    playerInfoObj->SetSiblingIndex(row.GetObject().SiblingIndex() + 1);
    playerInfoObj->SetActive(true);
}

void ClanMembersUI::ChangeRole(CLAN_PLAYER_ROLE role) {
    WaitForAnswer();
    ClanManager::Instance()->SendRequestToChangePlayerRoleClan(clan.ClanId, chosen->Player().PlayerId, role,
                                                               WhileOpen(this, &ClanMembersUI::OnRefused));
}

void ClanMembersUI::KickOutPlayer() {
    WaitForAnswer();
    ClanManager::Instance()->SendRequestToKickPlayerClan(chosen->Player().PlayerId,
                                                         WhileOpen(this, &ClanMembersUI::OnRefused));
}

void ClanMembersUI::WaitForAnswer() {
    isAsking = true;
    playerInfoObj->SetActive(false);
    chosen->wait->SetActive(true);
}

void ClanMembersUI::OnRefused() {
    ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_INTERNAL_ERROR));
    ShowRows();
}

void ClanMembersUI::OnRoleChangeInClan(const ClanPlayer& changed) {
    for (ClanPlayer& player : clanPlayers)
        if (player.PlayerId == changed.PlayerId)
            player = changed;
    ShowRows();
}

void ClanMembersUI::OnSuccessPlayerKick(const ClanPlayer& removed) {
    std::erase_if(clanPlayers, [&](const ClanPlayer& player) { return player.PlayerId == removed.PlayerId; });
    ShowRows();
}

} // namespace orbrush
