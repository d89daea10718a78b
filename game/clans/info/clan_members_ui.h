#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

#include <vector>

namespace orbrush {

class ClanPlayerRowUI;
class PlayerRow;
class ZibText;

/// The members of a clan, by their level. A touch on one shows its leaders what they can do with him. The
/// list changes when the service has answered.
class ClanMembersUI final : public Component {
public:
    Ref<PlayerRow> itemRef;                     // copied for each
    Ref<Object> playerInfoObj;                  // the buttons below the touched row
    Ref<Object> promoteBtn, demoteBtn, kickBtn; // of them
    Ref<ZibText> clanCapacity, clanScore;       // what the members come to
    Ref<Object> company;                        // below them, while there are only a few
    Ref<Object> loadingPanel, retry;            // in their place

    void Show(const ClanInfo& clanInfo);
    void FetchPlayers();
    int totalPlayersInClan() const { return int(rows.size()); }

    void OnPlayerInfo(const ClanPlayerRowUI& row);
    void OnPromotePlayer() { ChangeRole(CLAN_PLAYER_ROLE::CoLeader); }
    void OnDemotePlayer() { ChangeRole(CLAN_PLAYER_ROLE::Member); }
    void KickOutPlayer();

    /// What somebody may do with a member. The service checks it, too.
    struct Options {
        bool promote = false, demote = false, kick = false;
        bool operator==(const Options&) const = default;
    };
    static Options OptionsFor(CLAN_PLAYER_ROLE mine, CLAN_PLAYER_ROLE his, bool isMe, bool hasCoLeader);

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void AddPlayersToScroll(std::vector<ClanPlayer> players);
    void ShowRows();
    void ShowSums();
    void ChangeRole(CLAN_PLAYER_ROLE role);
    void WaitForAnswer();
    void OnRefused();
    void OnRoleChangeInClan(const ClanPlayer& changed);
    void OnSuccessPlayerKick(const ClanPlayer& removed);
    bool GetClanHaveCoLeader() const;
    Options OptionsFor(const ClanPlayer& player) const;

    ClanInfo clan;
    std::vector<ClanPlayer> clanPlayers; // by their level, with those who wait to be let in
    std::vector<Ref<Object>> rows;
    Ref<const ClanPlayerRowUI> chosen; // whose buttons are shown
    bool isAsking = false;             // one change at a time
};

} // namespace orbrush
