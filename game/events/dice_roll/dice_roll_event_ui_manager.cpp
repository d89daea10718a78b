#include "game/events/dice_roll/dice_roll_event_ui_manager.h"

#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/time/event_manager.h"
#include "game/events/dice_roll/dice_roll_event_gameplay_popup.h"
#include "game/events/dice_roll/dice_roll_event_manager.h"
#include "game/map/map_pop_ups.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"

namespace orbrush {
namespace {

/// Where it is saved. The older two are 1 until then, and 0 afterwards.
struct SavedAs {
    const char* name;
    bool isNumber;
};
constexpr SavedAs KEYS[] = {{"IsDiceRollEventOpenFirstTimeToday", true},
                            {"IsDiceRollEventOpenFirstTime", true},
                            {"IsDiceRollTutorialAtOpen", false},
                            {"IsDiceRollRunsOutOfOpenAtFirst", false},
                            {"IsDiceRollLeaveTutorial", false}};

bool HasEverPaid() {
    const auto& factor = ShowAdPopup::Offers().premiumFactor;
    return factor && factor() >= 1;
}

} // namespace

const RemoteSwitch DiceRollEventUIManager::CAN_SHOW_DICE_ROLL_IAP_ONLY("can_show_dice_roll_iap_only", true);

bool DiceRollEventUIManager::WasShown(DiceRollLesson lesson) {
    const SavedAs& key = KEYS[size_t(lesson)];
    return key.isNumber ? App().obscuredStore->GetInt(key.name, 1) != 1
                        : App().obscuredStore->GetBool(key.name);
}

void DiceRollEventUIManager::NoteShown(DiceRollLesson lesson) {
    const SavedAs& key = KEYS[size_t(lesson)];
    if (key.isNumber)
        App().obscuredStore->SetInt(key.name, 0);
    else
        App().obscuredStore->SetBool(key.name, true);
}

Ref<Object> DiceRollEventUIManager::Show(const char* name) {
    return MapPopUps::Show(ZibAssetBundleManager::Instance()->GetDiceRollEventPopup(name));
}

ShowAdPopup::Wait DiceRollEventUIManager::GenerateEventUnlockPopup() {
    const Ref<Object> entry = Show("DiceRollEventEntryPopup[OFF]");
    NoteShown(DiceRollLesson::Entry);
    ZibFirebaseAnalytics::SendEventStartHit("DiceRollEvent");
    return [isClosed = ShowAdPopup::UntilClosed(entry)] {
        return isClosed() && !DiceRollEventGameplayPopup::IsOpen();
    };
}

Ref<Object> DiceRollEventUIManager::GenerateGameplayPopup() {
    return Show("Panel-DiceRollEventGameplayPopup");
}

Ref<Object> DiceRollEventUIManager::GenerateInfoPopup() {
    return Show("DiceRollEventInfoPopup[OFF]");
}

Ref<Object> DiceRollEventUIManager::GenerateExtraDiceRoll() {
    return Show("DiceRollEventExtraDiceRollPopup[OFF]");
}

Ref<Object> DiceRollEventUIManager::GenerateRunsOutOfTicket() {
    return Show(CAN_SHOW_DICE_ROLL_IAP_ONLY ? "DiceRollOutOfTicketPaid"
                                            : "DiceRollEventRunsOutOfTicketPopup[OFF]");
}

Ref<Object> DiceRollEventUIManager::GenerateTicketPurchasePopup() {
    PreferenceStore& store = *App().obscuredStore;
    const bool isPacksTurn = !CAN_SHOW_DICE_ROLL_IAP_ONLY && store.GetInt(LAST_TICKET_POPUP) == 0 &&
                             ZibEventManager::Instance()->IsReady(
                                 DiceRollEventManager::COOLDOWN_TIME_AFTER_TICKET_PURCHASE, true) &&
                             HasEverPaid();
    store.SetInt(LAST_TICKET_POPUP, isPacksTurn);
    return isPacksTurn ? Show("DiceRollOutOfTicketPaid") : GenerateRunsOutOfTicket();
}

} // namespace orbrush
