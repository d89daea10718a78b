#include "game/events/dice_roll/dice_roll_event_manager.h"

#include "engine/draw/pictures.h"
#include "engine/motion/tween.h"
#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/unlock_manager.h"
#include "game/events/dice_roll/dice_roll_event_gameplay_popup.h"
#include "game/events/dice_roll/dice_roll_event_ui_manager.h"
#include "game/events/dice_roll/dice_roll_plan.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/map_room.h"
#include "game/services/billing_manager.h"
#include "game/services/config/remote_value.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const RemoteSwitch ENABLE_DICEROLL_EVENT("enable_diceroll_event", true);
constexpr const char* TICKET = "DiceRollTicket"; // what a won level brings

/// How many wins of the newest level it takes until one brings a ticket; 0: not drawn yet. It is saved, as
/// many play only a few levels at a time.
constexpr const char* PP_WINS_TO_TICKET = "DiceRollEventManager.WinsToTicket";

int WinsToTicket() {
    return App().obscuredStore->GetInt(PP_WINS_TO_TICKET);
}

void DrawNextTicket() {
    App().obscuredStore->SetInt(PP_WINS_TO_TICKET, App().random.Range(6, 9));
}

void DiceRollTicketPurchase() {
    const bool isIapOnly = DiceRollEventUIManager::CAN_SHOW_DICE_ROLL_IAP_ONLY;
    ZibFirebaseAnalytics::Log("DiceRollTicketPurchase",
                              {{"DiceRollIapOnly", isIapOnly ? "IAPOnly" : "IapWithAdandCoins"}});
}

/// Before the win screen. Who has as many tickets as can be won is told to use them.
std::function<bool()> ShowWonTicket() {
    constexpr float STAYS = 2; // seconds
    const Ref<Object> popUp =
        ZibAssetBundleManager::Instance()
            ->GetDiceRollEventPopup(DiceTickets::AreFull() ? "DiceRollEventWonTicketMaxPopup[OFF]"
                                                           : "DiceRollEventWonTicketPopup[OFF]")
            .Copy();
    Tween(popUp).After(STAYS, [popUp] {
        popUp->GetBelow<TweenMe>()->Close([popUp] {
            if (popUp)
                popUp->Destroy();
        });
    });
    return [popUp] { return !popUp; };
}

} // namespace

void DiceRollEventManager::Init() {
    DiceRollPlan::Get(); // tells what is wrong with it
    if (CanStartEvent())
        StartNewEvent(); // older saves have no count
    BillingManager::GiveBy(ROYALE_DICE, [](const ZibPurchaseEventArgs&) {
        DiceTickets::Bought("RunsOutOfTicket_IAP", TICKETS_IN_PACK);
        ZibEventManager::Instance()->ResetRegisterEventHours(COOLDOWN_TIME_AFTER_TICKET_PURCHASE, 24);
        DiceRollTicketPurchase();
    });
    JoinLevels();
    JoinMap();
    JoinTesters();
}

bool DiceRollEventManager::IsEventUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= UnlockManager::DICE_ROLL_UNLOCK_LEVEL;
}

bool DiceRollEventManager::CanStartEvent() {
    return ENABLE_DICEROLL_EVENT && IsEventUnlocked();
}

void DiceRollEventManager::StartNewEvent() {
    if (WinsToTicket() == 0)
        DrawNextTicket();
    LevelMarks::Refresh();
}

// --- Tickets from won levels

void DiceRollEventManager::JoinLevels() {
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (won.isNewest && CheckForNextLevelGiveTicket())
            won.brought[TICKET] = 1;
    });
    LevelNews::Won(WinStep::Newest).Add(this, &DiceRollEventManager::CountWin);
    LevelNews::BeforeWinScreen.Add(this, [](const WonLevel& won, LevelNews::Shows& shows) {
        if (won.Brought(TICKET) > 0)
            shows.push_back(ShowWonTicket());
    });
    LevelNews::Rewards.Add(this, &DiceRollEventManager::AddReward);
    PreLevelPopUp::FirstTryRewards.Add(this, [this](std::vector<Picture>& rewards) {
        if (CheckForNextLevelGiveTicket())
            rewards.push_back(App().pictures->Find("map/ticket"));
    });
}

bool DiceRollEventManager::CheckForNextLevelGiveTicket() const {
    return CanStartEvent() && WinsToTicket() == 1;
}

void DiceRollEventManager::CountWin(const WonLevel& won) {
    hasWonTicket = won.Brought(TICKET) > 0 && !DiceTickets::AreFull();
    if (won.Brought(TICKET) > 0) {
        DrawNextTicket();
        DiceTickets::Won("WinScreen");
    } else if (WinsToTicket() > 1) {
        App().obscuredStore->SetInt(PP_WINS_TO_TICKET, WinsToTicket() - 1);
    }
}

void DiceRollEventManager::AddReward(const WonLevel& won, std::vector<WinReward>& rewards) {
    if (won.Brought(TICKET) < 1 || !hasWonTicket)
        return;
    rewards.push_back({.picture = App().pictures->Find("map/ticket"),
                       .count = "+1",
                       .name = TextStrings::Get(rowIds::ID_DICEROLL_TICKET),
                       .amount = 1,
                       .most = 1 + DiceTickets::MostWon() - DiceTickets::Count(),
                       .giveMore = [](int more) { DiceTickets::Won("WinScreenMeter", more); }});
}

int DiceRollEventManager::GetNextLevelForDiceRollTicket() const {
    return UnlockManager::MaxLevelUnlocked() + WinsToTicket() - 1;
}

// --- The way there

void DiceRollEventManager::JoinMap() {
    MapRoom::Join({.button = "dicerollevent/MapButton", .group = MapGroup::Lasting, .order = 2});
    LevelMarks::Join({.place = MarkPlace::Above,
                      .order = 3,
                      .isOn =
                          [this](int level) {
                              return CanStartEvent() && WinsToTicket() > 0 &&
                                     level == GetNextLevelForDiceRollTicket();
                          },
                      .mark = "dicerollevent/MapIcon"});
    EventsPanelManager::Announce(
        {UnlockManager::DICE_ROLL_UNLOCK_LEVEL, rowIds::ID_DICE_ROLL, "events/dice"});
    ShowAdPopup::Ask(MapStep::DiceRollStart, ShowEntry);
}

ShowAdPopup::Wait DiceRollEventManager::ShowEntry() {
    if (!CanStartEvent() || DiceRollEventUIManager::WasShown(DiceRollLesson::Entry))
        return ShowAdPopup::NOTHING;
    Instance()->StartNewEvent();
    return DiceRollEventUIManager::GenerateEventUnlockPopup();
}

void DiceRollEventManager::JoinTesters() {
    TesterCommands::Add(
        {.group = "Dice roll",
         .name = "+1 ticket",
         .run = [] { DiceTickets::Gift("Testing", 1); },
         .isShown = CanStartEvent,
         .hold = {.toast = [](int times) { return "+" + std::to_string(times) + " Tickets Added"; }}});
    for (int value = 1; value <= 6; ++value)
        TesterCommands::Add({.group = "Dice roll",
                             .name = "Throw " + std::to_string(value),
                             .run = [value] { DiceRollEventGameplayPopup::DiceRollTestTool(value); },
                             .isShown = DiceRollEventGameplayPopup::IsOpen,
                             .closesConsole = true});
}

} // namespace orbrush
