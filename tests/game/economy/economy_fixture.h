#pragma once

#include "engine/store/obscured_store.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/fire.h"
#include "platform/analytics/analytics.h"
#include "tests/support/game_fixture.h"

namespace orbrush {

class EconomyTest : public GameTest {
protected:
    ItemManager& Wallet() { return *ItemManager::Instance(); }
    BoostManager& Boosters() { return *BoostManager::Instance(); }
    PreferenceStore& Store() { return *app->obscuredStore; }

    void Reach(int level) { Store().SetInt(LevelPlayerPrefs::PP_MAX_UNLOCKED_LEVEL, level); }
    /// The game dies here, and is started again.
    void KillAndRestart() {
        Store().Kill();
        app->plainStore->Kill();
        app.reset();
        app = Start();
    }
    void TurnAnalyticsOn() { ZibFire::State() = {true, true}; }
    /// "earn_virtual_currency Gems QuestGift 5": the events and what they tell.
    std::string LastEvent() {
        const auto& events = app->Service<Analytics>().Events();
        if (events.empty())
            return "";
        std::string text = events.back().name;
        for (auto& [name, value] : events.back().parameters)
            if (name != "Name" && name != "LevelSet")
                text += " " + value;
        return text;
    }
};

} // namespace orbrush
