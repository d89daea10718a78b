#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/events/coin_bonanza/coin_bonanza_event_data.h"
#include "game/events/kit/event_record.h"
#include "game/map/show_ad_popup.h"
#include "game/reminders/kept_reminder.h"

namespace orbrush {

/// For two hours the newest levels hold a few coins each. They are paid on the map, up to some 200 in all.
class CoinBonanzaManager : public ZibSingleton<CoinBonanzaManager> {
public:
    static constexpr const char* PP_EVENT_DATA_KEY = "CoinBonanzaManager.EventData";
    static constexpr const char* COIN_BONANZA_NOTIFICATION_ID_KEY = "CoinBonanzaManager.NotificationId";
    static constexpr int MAX_COINS_TO_GET = 200;
    static constexpr int EVENT_TIME_IN_HOURS = 2;
    static constexpr int TargetCoins = MAX_COINS_TO_GET;

    /// What the player has changed.
    static constexpr Notice<> CoinsChanged;

    bool IsEventLive() const;
    TimeSpan GetTimeRemaining() const;
    int TotalCoinsCollected() const;

    // --- For the map
    bool IsAvailable() const;
    Ref<Object> ShowEventStartPopUp();
    /// Until the next day begins.
    void StartSuperCoinBonanzaEvent();
    Ref<Object> ShowEventInfoPopUp() const;
    void FinishEvent();

    int AddCoinsForTesting(); // how many

    void Init() override;

private:
    void JoinMap();
    void JoinLevels();
    bool LevelStarted();
    void StartEvent(double minutes, bool isFestive);
    void MapOpened();
    /// Coins that were won and not paid yet. They outlive the event, and the game.
    static int UnpaidCoins();
    static void SetUnpaidCoins(int coins);
    ShowAdPopup::Wait OnNewLevelComplete();
    ShowAdPopup::Wait Pay(int coins);
    void CountForLevel(int coins);
    int ScheduleNotification() const;

    EventRecord<CoinBonanzaEventData> eventData{PP_EVENT_DATA_KEY};
    bool isAwardingGift = false; // won coins are on their way from the slot
    KeptReminder reminder{COIN_BONANZA_NOTIFICATION_ID_KEY, [this] { return ScheduleNotification(); }};
};

} // namespace orbrush
