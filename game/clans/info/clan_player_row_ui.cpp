#include "game/clans/info/clan_player_row_ui.h"

#include "engine/ui/button.h"
#include "game/backend/zibas.h"
#include "game/clans/info/clan_members_ui.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/players/player_row.h"
#include "game/progress/global_data.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ClanPlayerRowUI> MEMBER("ClanPlayerRowUI");
} // namespace

void ClanPlayerRowUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ClanPlayerRowUI, helpsTxt, leaderObj, coLeaderObj, VIPObj, more, wait);
    m.Operation("OnPlayerInfo", &ClanPlayerRowUI::OnPlayerInfo);
}

bool ClanPlayerRowUI::IsMe(const ClanPlayer& player) {
    return player.PlayerId == Zibas::FireAuthId();
}

int ClanPlayerRowUI::LevelOf(const ClanPlayer& player) {
    return IsMe(player) ? UnlockManager::MaxLevelUnlocked()
                        : std::clamp(player.MaxLevel, 0, GlobalData::MAX_LEVEL);
}

void ClanPlayerRowUI::SetData(const ClanPlayer& player, int rank, int minLevel) {
    mPlayer = player;
    const Ref<PlayerRow> row = GetObject().Get<PlayerRow>();
    row->ShowPlace(rank);
    const int level = LevelOf(player);
    row->score->Set(std::to_string(level > 0 ? level : minLevel));
    row->own->SetActive(IsMe(player));
    helpsTxt->Set(std::to_string(player.ClanData ? player.ClanData->TotalHelps : 0));
    leaderObj->SetActive(player.Role() == CLAN_PLAYER_ROLE::Leader);
    coLeaderObj->SetActive(player.Role() == CLAN_PLAYER_ROLE::CoLeader);
    VIPObj->SetActive(IsMe(player) && SubscriptionManager::IsGoldenSubscriptionActive());
}

void ClanPlayerRowUI::AllowOptions(bool on) {
    GetObject().Get<Button>()->SetInteractable(on);
    more->SetActive(on);
}

void ClanPlayerRowUI::OnPlayerInfo() {
    GetObject().GetAbove<ClanMembersUI>()->OnPlayerInfo(*this);
}

} // namespace orbrush
