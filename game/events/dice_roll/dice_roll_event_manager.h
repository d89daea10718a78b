#pragma once

#include "game/core/singleton.h"
#include "game/map/show_ad_popup.h"

#include <string>

namespace orbrush {

struct WinReward;
struct WonLevel;

/// The village fair, which is always open: a ticket is a throw, and the stall on which the pawn ends gives
/// something. Here is what happens away from it: tickets from won levels, and the way there.
class DiceRollEventManager : public ZibSingleton<DiceRollEventManager> {
public:
    static constexpr const char* ROYALE_DICE = "RoyaleDice"; // what the store sells: a pack of tickets
    static constexpr int TICKETS_IN_PACK = 5;
    static constexpr const char* COOLDOWN_TIME_AFTER_TICKET_PURCHASE = "DiceRoll.CooldownTimeAfterPurchase";

    static bool IsEventUnlocked();
    static bool CanStartEvent();
    /// The player is about to see it for the first time.
    void StartNewEvent();

    /// Whether a win of the newest level brings a ticket, which it does every six to eight times.
    bool CheckForNextLevelGiveTicket() const;
    /// The level on which the map shows that ticket.
    int GetNextLevelForDiceRollTicket() const;

    void Init() override;

private:
    void JoinLevels();
    void JoinMap();
    void JoinTesters();
    void CountWin(const WonLevel& won);
    void AddReward(const WonLevel& won, std::vector<WinReward>& rewards);
    static ShowAdPopup::Wait ShowEntry();

    bool hasWonTicket = false; // with the last level, so that a video may multiply it
};

} // namespace orbrush
