#pragma once

#include "engine/object/notice.h"
#include "engine/object/routine.h"
#include "game/core/singleton.h"

#include <memory>

namespace orbrush {

class BubbleBoardView;
class EventItems;
class GameSceneController;
class LevelAim;
class LevelBoosters;
class LevelCannon;
class LevelDefeat;
class LevelHud;
class LevelOpening;
class LevelPlay;
class LevelVictory;
class TextEffects;
class ZibExitDialogUI;
struct BoardEvent;

enum class GameType { Normal = 0, Infinte = 1, CherryMonster = 2 };

/// Who keeps the player from touching the field. The level can be touched when nobody does.
enum class TouchLock : unsigned char {
    Opening,
    Boosters,
    LoadingBooster,
    BoosterPopUp,
    Paint,
    Peek,
    Help,
    Offer,
    BoosterPanel // whose boosters can be pressed
};

/// Runs the level of the level scene: starts it, leads its rules frame by frame, and knows in which phase it
/// is. What else there is to a level is done by the parts below, each of which can be asked directly:
///
///     GameplayController::Instance()->cannon->AddMoreBall(5, true);
///     const int shots = GameplayController::Instance()->Play().ShotsLeft();
class GameplayController final : public ZibSingletonScene<GameplayController> {
public:
    static constexpr int MIN_BALL_USED_BEFORE_BUTTON_VISIBIITY = 10;

    /// Play goes on after the player had run out of shots.
    static constexpr Notice<> onGameContinue;
    /// With true: the win screen is complete. With false: a defeat has run its course.
    static constexpr Notice<bool> onWinLosePopUpShown;

    // --- Its parts, set in the scene
    Ref<BubbleBoardView> view;
    Ref<LevelAim> aim;
    Ref<LevelCannon> cannon;
    Ref<LevelOpening> opening;
    Ref<LevelHud> hud;
    Ref<TextEffects> textEffects;
    Ref<LevelBoosters> boosters;
    Ref<EventItems> items;
    Ref<LevelVictory> victory;
    Ref<LevelDefeat> defeat;
    Ref<GameSceneController> gameSceneController;

    // --- The rules of this level, with its board, cannon, shots and points. Throws before the level has
    // started.
    LevelPlay& Play() const;
    bool HasPlay() const { return play != nullptr; }
    ::orbrush::GameType GameType() const;

    // --- Phases
    bool gameStarted = false; // the cannon is loaded
    bool gameEnded = false;   // won or lost; a continue takes it back
    bool levelCleared = false;
    bool gamePaused = false;
    bool allBirdRescued = false; // and they have landed
    bool IsGameAboutToWin() const;
    bool IsGameActive() const { return gameStarted && !gameEnded && !IsGameAboutToWin(); }
    bool IsGameTouchable() const { return IsGameActive() && IsGameTouchActive() && !gamePaused; }
    void OnGamePause(bool pause);

    // --- Touches
    bool IsGameTouchActive() const { return touchLocks == 0; }
    void LockTouch(TouchLock lock);
    void UnlockTouch(TouchLock lock);

    // --- Looks back on this try
    bool IsPlayingMaxUnlockedLevel() const;
    /// Whether this is the newest level, and the player's first try at it.
    bool LevelClearedInFirstAttempt() const;
    /// Enough shots were played for offers of help.
    bool IsMinBallsArePlayed() const;
    bool HasLoadedBoostBall(int id) const;

    // --- The end. A tap sets both when the player is in a hurry.
    bool showUIWithoutAnimation = false; // results appear at once
    bool canSkipStarAnimation = false;
    bool canPlayNextLevel = true;
    bool usedLevelUp = false; // in this try
    int scoreMultiplier = 1;  // for the score of a won level
    /// Common to both ends.
    void GameEnded(bool win);

    GameplayController();
    ~GameplayController() override;
    void OnStarted() override;
    void OnStep() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    bool StartLevel();
    void OnBoardEvent(const BoardEvent& event);
    Routine SayAlmostThere();
    void TouchLocksChanged();
    void WarnWhoLeaves(ZibExitDialogUI& dialog);

    std::unique_ptr<LevelPlay> play;
    unsigned touchLocks = 0; // a bit for each
};

inline GameplayController& Level() {
    return *GameplayController::Instance();
}

} // namespace orbrush
