#pragma once

#include "engine/base/date_time.h"
#include "game/core/updater.h"

#include <string>

namespace orbrush {

class PlaneTweener;
class ZibButtonInteractable;
class ZibText;

/// A ticket for coins, or one every half an hour for a video.
class DiceRollEventRunsOfTicketPopup final : public ZibUpdater {
public:
    static constexpr const char *COIN_TICKET = "DiceRollEventCoinTicket",
                                *TICKET_AD_TIME = "DiceRollTicketAdTime";

    Ref<PlaneTweener> planeTweener;
    Ref<ZibText> title, costText, timeText;
    Ref<ZibButtonInteractable> watchAdButton;

    /// In coins.
    static int CostOfTicket();
    /// Until the next one for a video; none when it can be had.
    static TimeSpan TimeToWait();
    /// False, and nothing is taken, when there are too few coins.
    static bool BuyTicket();

    void OnCoinButton();
    void OnAdWatchButton();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

/// A pack of them, for money.
class DiceRollEventTicketPurchasePopup final : public Component {
public:
    Ref<PlaneTweener> planeTweener;
    Ref<ZibText> descText, ticketCount, priceText;
    Ref<ZibButtonInteractable> buttonClose;

    void BuyPack();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void OnPurchaseSuceessful(const std::string& productId);
    void OnPurchaseFailed();
};

/// After a six: another throw for a video.
class DiceRollEventExtraDiceRollPopup final : public Component {
public:
    Ref<PlaneTweener> planeTweener;

    void OnAdWatchButton();
    static void Describe(Members& members);
};

} // namespace orbrush
