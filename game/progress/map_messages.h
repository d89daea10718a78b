#pragma once

#include "game/progress/played_level.h"

namespace orbrush {

/// What other scenes tell the map before it opens, and what the map remembers between two visits. The map
/// itself has these names, too: `LevelSelectController::LastVisit()`.
class MapMessages {
public:
    static int& QueuedLevel() { return Told().queuedLevel; } // whose pop-up is to be opened
    static int& QueuedStar() { return Told().queuedStar; }
    static int& QueuedHighScore() { return Told().queuedHighScore; }
    static bool& NeedShowPlayDialog() { return Told().needShowPlayDialog; }

    static int& LastVisit() { return Told().lastVisit; } // where the player's icon stands when the map opens
    /// What the last win has opened, until the icon has gone there; -1 is nothing.
    static int& NewUnlockedLevel() { return Told().newUnlockedLevel; }
    static bool& NeedUpdateMoveSquirrelIcon() { return Told().needUpdateMoveSquirrelIcon; }
    static bool& FinishedMoveSquirrelIcon() { return Told().finishedMoveSquirrelIcon; }
    static bool& NeedShowLevelsComplete() { return Told().needShowLevelsComplete; }

    static bool& UsingLevelUp() { return PlayedLevel::Now().usesLevelUp; }
    static bool& IsSecondWitchAttack() { return PlayedLevel::Now().isSecondAttack; }

    // --- These are in the store, so that whatever ends the game before the map opens, nothing is lost.
    /// Belongs to the step that saves the win.
    static void NewestLevelWon(int level);
    /// More levels were opened after that one: there the icon goes.
    static void FartherLevelOpened(int level);
    /// The icon has gone to the level that was opened, and any gate on its way is open.
    static void NewLevelShown();
    static bool HasTreasure(int level) { return level % 10 == 1; }
    /// The level at which the player has a treasure to open; 0 for none.
    static int TreasureDue();
    /// Belongs to the step that gives what was in it.
    static void TreasureOpened();

    /// Whether the player has seen the gate before the newest level open, though the icon is still on its
    /// way.
    static bool IsGateOpened();
    static void GateOpened();

    /// The map opens the level's pop-up as soon as it can.
    static void ShowPlayDialog(int level);

private:
    struct Messages {
        Messages(); // goes on where a game that has ended left off
        int queuedLevel = 0, queuedStar = 0, queuedHighScore = 0;
        int lastVisit = -1, newUnlockedLevel = -1;
        bool needShowPlayDialog = false, needUpdateMoveSquirrelIcon = false, finishedMoveSquirrelIcon = true;
        bool needShowLevelsComplete = false;
    };
    static Messages& Told();
};

} // namespace orbrush
