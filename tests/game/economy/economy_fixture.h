/*
 * Gives the economy tests a common base: short ways to the wallet, the boosters and the store of
 * the running app, which the tests change and then read back. The last analytics event can be
 * compared as text, which is empty if none was sent.
 */
#pragma once

#include "engine/store/obscured_store.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/fire.h"
#include "platform/analytics/analytics.h"
#include "tests/support/game_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {

class EconomyTest : public GameTest {
protected:
    ItemManager& Wallet() { return *ItemManager::Instance(); }
    BoostManager& Boosters() { return *BoostManager::Instance(); }
    PreferenceStore& Store() { return *app->obscuredStore; }

    // Writes straight to the store with no range check here, so a test can also plant 0, -5 or
    // 70000.
    void Reach(int level) { Store().SetInt(LevelPlayerPrefs::PP_MAX_UNLOCKED_LEVEL, level); }
    void TurnAnalyticsOn() { ZibFire::State() = {true, true}; }
    /// The last event, with all that it tells of itself.
    std::string LastEvent() {
        const auto& events = app->Service<Analytics>().Events();
        return events.empty() ? "" : ToText(events.back(), COMMON_FACTS);
    }
};

} // namespace orbrush
