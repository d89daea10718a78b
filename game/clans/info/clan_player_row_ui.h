#pragma once

#include "engine/object/component.h"
#include "game/clans/clan_records.h"

namespace orbrush {

class ZibText;

/// What a clan knows of a member, on his <player-row>.
class ClanPlayerRowUI final : public Component {
public:
    Ref<ZibText> helpsTxt;
    Ref<Object> leaderObj, coLeaderObj; // marks
    Ref<Object> VIPObj;                 // the player's own
    Ref<Object> more;                   // there is something that the player can do with him
    Ref<Object> wait;                   // while the service does it

    const ClanPlayer& Player() const { return mPlayer; }
    /// `minLevel` for who doesn't tell his.
    void SetData(const ClanPlayer& player, int rank, int minLevel);
    void AllowOptions(bool on);
    void OnPlayerInfo();
    static void Describe(Members& members);

    static bool IsMe(const ClanPlayer& player);
    /// The service may not know the player's newest one yet.
    static int LevelOf(const ClanPlayer& player);

private:
    ClanPlayer mPlayer;
};

} // namespace orbrush
