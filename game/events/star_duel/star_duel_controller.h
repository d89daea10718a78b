#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/kit/event_record.h"
#include "game/events/star_duel/duel_record.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/kept_reminder.h"

#include <optional>

namespace orbrush {

/// On four days of the week somebody challenges the player: for four hours to collect more stars, or for a
/// day to collect more gold pins. Who has lost or won a star duel can pay for two more on the same day.
class StarDuelController : public ZibSingleton<StarDuelController> {
public:
    using EventType = StarDuel::EventType;
    static constexpr const char *PROGRESS = "StarDuelController.PlayerProgress",
                                *COOLDOWN = "StarDuelController.RaceCoolDownTime",
                                *NOTIFICATION_ID = "StarDuel.NotificationId";
    static constexpr const char* DUEL = "Duel"; // what a won level brings to it: the EventType
    static constexpr int PRICE = 50;            // of another round
    static constexpr int FREE_PRIZE = 50, PAID_PRIZE = 100;

    static constexpr Notice<> OnEventStart;
    static constexpr Notice<> OnEventEnd;

    bool IsEventLive() const;
    EventType Event_Type() const { return starDuelData ? starDuelData->Event_Type : EventType::None; }
    TimeSpan GetRemainingTime() const { return starDuelData.TimeLeft(); }
    const StarDuel::OpponentData& Opponent() const;
    int OpponentStars() const { return Opponent().TotalStars; }
    int PlayerStars() const { return starDuelData ? starDuelData->MyStars.Total() : 0; }
    bool IsBotAhead() const { return PlayerStars() < OpponentStars(); }
    /// Not behind, and at least one new level.
    bool IsWon() const { return !IsBotAhead() && GetLevelDifference() > 0; }
    /// New ones that were won while it ran.
    int GetLevelDifference() const;
    int Prize() const;

    /// What the day brings.
    static EventType GetCurrentEvent();
    static bool IsPerfectDayToStartStarDuelEvent();
    bool CanStartNewEvent() const;
    bool CanShowEventStartPopUp() const;
    bool CanShowPaidEventPopUp() const;
    bool CanShowEventEndPopUp() const;

    /// What was offered, also when the day has ended since. A paid one is of the same kind as the last.
    void StartEvent(bool isPaid, EventType offered = GetCurrentEvent());
    /// Takes the price for it. False when the player can't pay.
    bool PayAndStart();
    void CancelEvent();
    /// Reports the end, and gives what was won: it is the player's from now on. The record stays when there
    /// may be another round.
    std::optional<GiftReward> FinishEvent(bool isFinishForceFully);

    // Of the last won level, until the map has shown them:
    int PreviousLevelNewStar = 0;
    bool PreviousLevelStarPosted = false;

    void AddOpponentStarForTesting();
    void AddMyStarForTesting();

    void Init() override;
    void Save() override;
    void RefreshPause() override;

private:
    void JoinLevels();
    void JoinTesters();
    void JoinMap();
    void AddMyStars(int level, int stars);
    void MapOpened();
    void NoteResult();
    void UpdateStarsOfOpponent();
    void DecideWhetherOpponentPlays();
    StarDuel::BotType ChooseOpponent(EventType event, int round) const;
    void Remind();
    int ScheduleReminder() const;
    void ReportEnd() const;
    void WaitUntilTomorrow();

    EventRecord<StarDuel::StarDuelData> starDuelData{PROGRESS};
    DateTime eventCooldownTime, appCloseTime;
    bool isOpponentActiveSet = false; // since the player came back
    bool skipSession = false;
    bool playerWonLastDuel = false; // in this run of the game
    StarDuel::BotType lastOpponentType = StarDuel::BotType::None;
    KeptReminder reminder{NOTIFICATION_ID, [this] { return ScheduleReminder(); },
                          KeptReminder::AFTER_A_VISIT};
};

inline StarDuelController& Duel() {
    return *StarDuelController::Instance();
}

} // namespace orbrush
