#include "game/economy/dice_tickets.h"

#include "engine/app/application.h"
#include "engine/store/obscured_store.h"

#include <algorithm>

namespace orbrush {
namespace {
constexpr const char* KEY = "DiceRollEventTicket";
constexpr int FIRST = 1, MOST = 100;
} // namespace

int DiceTickets::Count() {
    return App().obscuredStore->GetInt(KEY, FIRST);
}

void DiceTickets::Add(int count) {
    App().obscuredStore->SetInt(KEY, std::clamp(Count() + count, 0, MOST));
}

} // namespace orbrush
