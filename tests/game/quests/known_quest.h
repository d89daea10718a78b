#pragma once

#include "engine/store/obscured_store.h"
#include "game/quests/quest_manager.h"

namespace orbrush {

/// For a game that starts afterwards: no new quest greets on its map, because there is one, for ever.
inline void KnowQuest(Application& app) {
    app.obscuredStore->SetText(
        ZibQuestManager::PP_KEY_ACTIVE_QUEST_NEW,
        R"({"IsAwarded":true,"start":"2000-01-01T00:00:00","end":"2099-01-01T00:00:00"})");
}

} // namespace orbrush
