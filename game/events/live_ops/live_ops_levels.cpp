// What the two events do in levels.

#include "engine/draw/pictures.h"
#include "game/board/level_play.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/economy/boost_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/gameplay_controller.h"
#include "game/level/items/event_items.h"
#include "game/level/level_news.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/progress/global_data.h"
#include "game/progress/played_level.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr int KEY = BubbleSpecialIds::KEY;
constexpr const char *KEYS = "KeyRush", *CROWNS = "CrownRush"; // what a won level has brought
constexpr int LEAST_KEYS = 2, MOST_KEYS = 3;

} // namespace

void LiveOpsManager::JoinLevels() {
    // --- Keys
    EventItem::Join({.item = KEY, .progress = [this]() -> std::optional<EventItem::Progress> {
                         if (!IsKeyRushLive())
                             return std::nullopt;
                         return EventItem::Progress{GetKeysCollected(), KeyTarget()};
                     }});
    LevelNews::Kept.Add(this, [this](const LevelPlay& play, WonLevel& won) {
        if (IsKeyRushLive())
            won.brought[KEYS] = play.Collected(KEY);
    });
    LevelNews::Won(WinStep::Any).Add(this, [this](const WonLevel& won) { AddKeys(won.Brought(KEYS)); });
    PreLevelPopUp::FirstTryRewards.Add(this, [this](std::vector<Picture>& rewards) {
        if (IsKeyRushLive())
            rewards.push_back(App().pictures->Find("bubbles/item_key"));
    });

    // --- Crowns
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (won.isNewest && IsCrownRushCurrent())
            won.brought[CROWNS] = 1;
    });
    LevelNews::Won(WinStep::Newest).Add(this, [this](const WonLevel& won) {
        if (won.Brought(CROWNS) > 0)
            CrownRushLevelUP();
    });
    const auto hasStreak = [this](int level) {
        return IsCrownRushCurrent() && GetCurrentCrownLevel() > 0 &&
               level == UnlockManager::MaxLevelUnlocked();
    };
    const auto lose = [=, this](int level) {
        if (hasStreak(level))
            ResetCrownRush();
    };
    LevelNews::Lost.Add(this, lose);
    LevelNews::GivenUp.Add(this, lose);
    BoostManager::LevelPowers.Add(this, [this](std::vector<BoostType>& powers) {
        if (IsCrownRushCurrent())
            std::ranges::copy(GetBoostForCurrentLevel(), std::back_inserter(powers));
    });
    ZibExitDialogUI::Opened.Add(this, [=](ZibExitDialogUI& dialog) {
        if (Constants::Levels::IsGame() && PlayedLevel::Now().Kind().IsOnTheWay() &&
            hasStreak(GlobalData::Level()))
            dialog.Warn(App().pictures->Find("icons/crown"),
                        TextStrings::Get(rowIds::ID_CROWNRUSH_EXIT_WARNING));
    });
}

bool LiveOpsManager::LevelStarted() {
    if (IsKeyChestAvailable())
        return false;
    GameplayController::Instance()->items->AddKeyEventKeys(App().random.Range(LEAST_KEYS, MOST_KEYS + 1));
    return true;
}

} // namespace orbrush
