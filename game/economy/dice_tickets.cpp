#include "game/economy/dice_tickets.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"
#include "game/economy/subscription_manager.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* KEY = "DiceRollEventTicket";
constexpr int FIRST = 1, MOST = 5, MOST_OF_VIP = 6;

void Set(int count) {
    App().obscuredStore->SetInt(KEY, count);
    DiceTickets::Changed();
}

void SetDiceRollAddTicket(const std::string& placement, int ticketCount) {
    using namespace Constants::Firebase::Dimensions;
    ZibFirebaseAnalytics::Log("DiceRollAddTicket", {{PLACEMENT, placement}, {"value", ticketCount}});
}

void DiceRollTicketSpent() {
    ZibFirebaseAnalytics::Log("TicketSpent");
}

} // namespace

int DiceTickets::Count() {
    return App().obscuredStore->GetInt(KEY, FIRST);
}

int DiceTickets::MostWon() {
    return SubscriptionManager::IsGoldenSubscriptionActive() ? MOST_OF_VIP : MOST;
}

void DiceTickets::Add(int count, const std::string& place, int most) {
    const int held = Count();
    if (count < 1 || held >= most)
        return;
    Set(std::min(held + count, most));
    SetDiceRollAddTicket(place, count);
}

void DiceTickets::Bought(const std::string& place, int count) {
    Add(count, place, Count() + count);
}

void DiceTickets::Spend() {
    Set(std::max(Count() - 1, 0));
    DiceRollTicketSpent();
}

} // namespace orbrush
