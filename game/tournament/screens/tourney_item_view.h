#pragma once

#include "engine/object/component.h"
#include "game/tournament/tournament_rewards.h"
#include "game/tournament/tourney_records.h"

namespace orbrush {

class PlayerRow;
class ZibText;

/// A place of a board: who has it, with how many stars, and what it wins.
class TourneyItemView final : public Component {
public:
    Ref<PlayerRow> row;
    Ref<Object> VIPObj; // on the player's own, who is a member
    Ref<Object> prize, prizeGifts;
    Ref<ZibText> coins, gifts;

    void Show(const TourneyLeaderboardItem& item, int rank, const std::optional<Prize>& wins);
    /// Who has a place of a board. Players know themselves better than the service does.
    static PlayerCard CardOf(const TourneyLeaderboardItem& item);
    static void Describe(Members& members);
};

} // namespace orbrush
