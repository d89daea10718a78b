#pragma once

#include "engine/object/object.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/tournament/zibas_tournament_manager.h"

namespace orbrush {

/// A chest with what a board has won for the player.
class TourneyRewardView final : public Component {
public:
    ZibasTournamentManager::Board board{};
    Ref<Object> lid, shine;         // it opens, and light comes out
    std::vector<Ref<Object>> chest; // seen when there is one
    Ref<Object> friendInstead;

    std::vector<GiftReward> Reward;
    bool Collected = false;

    /// Shows a closed chest with such a prize.
    void Fill(const Prize& prize);
    /// The board has won nothing.
    void ShowEmptyChest();
    /// Only for the eye. What is in it flies when its owner says so.
    void Open();

    static void Describe(Members& members);
};

} // namespace orbrush
