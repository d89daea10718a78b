#pragma once

#include "game/map/show_ad_popup.h"
#include "game/services/config/remote_value.h"

namespace orbrush {

/// What the player is shown of the fair once for ever, in this order.
enum class DiceRollLesson { Entry, Stalls, Throw, FirstOffer, Leave };

/// The fair's screens over the map.
class DiceRollEventUIManager {
public:
    static constexpr const char* LAST_TICKET_POPUP = "DiceRoll.PP_key_Last_Ticket_Popup";
    /// Tickets are sold for money alone, not for coins or videos.
    static const RemoteSwitch CAN_SHOW_DICE_ROLL_IAP_ONLY;

    static bool WasShown(DiceRollLesson lesson);
    static void NoteShown(DiceRollLesson lesson);

    /// The invitation. It is over when the player has left the fair, too.
    static ShowAdPopup::Wait GenerateEventUnlockPopup();
    static Ref<Object> GenerateGameplayPopup();
    static Ref<Object> GenerateInfoPopup();
    /// For who has no ticket: one for coins or a video, or, to who buys now and then, a whole pack.
    static Ref<Object> GenerateTicketPurchasePopup();
    static Ref<Object> GenerateRunsOutOfTicket();
    /// After a six.
    static Ref<Object> GenerateExtraDiceRoll();

private:
    static Ref<Object> Show(const char* name);
};

} // namespace orbrush
