#pragma once

#include "game/board/bubble_board.h"
#include "game/progress/level_table.h"
#include "game/progress/skill.h"

#include <map>

namespace orbrush {

/// The rules of one level without a picture: the board, the cannon and its queue, the shots left, the
/// points and the end. A scene calls Frame() 60 times a second and shows what board.events tell;
/// who only wants the outcome calls PlayTurn(), which runs the same frames at once.
class LevelPlay final : private BoardOwner {
public:
    struct Setup {
        int level = 1;
        int balls = 25;
        int extraBalls = 0; // as far as the bounds let them
        ShotBounds extraBounds;
        int squirrelBirds = 0; // the grid's own count wins
        std::array<int, 3> starTargets{};
        const MapData* mapData = nullptr;
        const PointRules* pointRules = nullptr; // outlives the level
        BoardSpace space;
        uint64_t seed = 1;
    };

    static constexpr float MIN_ROTATION_ANGLE = 32, MAX_ROTATION_ANGLE = 148;

    explicit LevelPlay(const Setup& setup);
    LevelPlay(const LevelPlay& other) : BoardOwner(other), board(other.board), state(other.state) {
        board.SetOwner(*this);
    }
    LevelPlay& operator=(const LevelPlay& other);

    BubbleBoard board;
    /// The screen has another shape.
    void SetSpace(const BoardSpace& space);

    void Frame();
    /// Nothing flies, pops or scrolls, and the cannon is ready or the level has ended.
    bool IsResting() const;
    /// Runs on until the level rests. Only the scroll is cut short: no rule waits for it.
    void FinishTurn();
    void PlayTurn(float angle);

    // --- The cannon. Angles are in degrees, 90 is straight up.
    bool CanShoot() const {
        return state._loadedBubble != NO_BUBBLE && !state.gameEnded && !state.isGameAboutToWin;
    }
    void ShootBubble(float angle, Vec2 touchPoint = {});
    float GetAngle(Vec2 touch) const;
    BubbleBoard::Landing PredictLanding(float angle) const;
    Vec2 VelocityOf(float angle) const;
    BubbleRef LoadedBubble() const { return state._loadedBubble; }
    BubbleRef WaitingBubble() const { return state._waitingBubble; }
    bool SwapCannonBubbles();
    void ConvertToBoostBubble(int id);
    /// A booster that replaces no other: the loaded bubble becomes it, else the waiting one, else one that
    /// comes later.
    void GiveBooster(int id);
    void AddMoreBall(int count) {
        state.remainBubbleShoot += count;
        state.allottedBubbles += count; // else they would be taken off the used ones
    }
    /// All that can still be shot, the cannon's two included: the number that the player sees.
    int ShotsLeft() const;
    /// Whether a booster is on its way, which costs no shot: the bubble that follows it is still to come.
    bool OwesBubble() const {
        return !state.levelCleared && state._loadedBubble == NO_BUBBLE && state.isNextBubbleFree;
    }
    int UsedBalls() const { return state.allottedBubbles - ShotsLeft(); }

    // --- Points.
    int GetStar() const { return StarsFor(state.currentScore); }
    int StarsFor(int score) const { return orbrush::StarsFor(score, state.starTargets); }
    int WinShotReward(int shotsLeft) const { return state.pointRules->WinShot(shotsLeft) + 10; }
    /// Turns one shot that is left into points; gives the points, or 0 when none is left.
    int GiveWinBubbleReward();
    /// What the score will be when every shot that is left has become points.
    int ScoreWithShotsLeft() const;

    struct State {
        int level = 1;
        int currentScore = 0;
        int currentSquirrel = 0, requiredSquirrel = 0;
        int comboCount = 0;
        int remainBubbleShoot = 0; // not yet in the cannon
        int allottedBubbles = 0;
        int ballCounter = 0;
        std::array<int, 3> starTargets{};
        bool isNextBubbleFree = false;
        bool isGameAboutToWin = false, gameEnded = false, levelCleared = false;
        BubbleRef _loadedBubble = NO_BUBBLE, _waitingBubble = NO_BUBBLE, _lastHittedBubble = NO_BUBBLE;
        size_t scriptedColorsUsed = 0;
        std::vector<int> queuedBoosters; // come before any colour
        std::map<int, int> collected;    // things that events have put into bubbles
        std::array<int, 8> popped{};     // by colour
        const PointRules* pointRules = nullptr;
        Vec2 cannon;
        float flyingSpeed = 0;
    };
    const State& Get() const { return state; }
    /// How many of such a thing the player has won, seen or not.
    int Collected(int item) const;
    /// How many bubbles of a colour have burst; those that fell don't count.
    int Popped(int color) const { return state.popped.at(size_t(color)); }
    /// Play goes on after a defeat, with shots added by AddMoreBall.
    void GameContinued();

private:
    void CreateBubbleBullet();
    void LoadBubbleBullet();
    void UpdateBulletBubbles();
    void RecolorWhenGone(BubbleRef bubble);
    int GetRandomColorBubble(bool isReshuffle);
    int TakeQueuedBooster();
    bool IsBoost(BubbleRef bubble) const;
    BoardEvent& Raise(BoardEvent::Kind kind, BubbleRef bubble, int value = 0);
    void Score(BoardEvent& event, int points);

    void ComboGrows(int groupSize) override;
    void ComboEnds() override;
    void GiveDropReward(int size) override;
    void BubbleLeft(BubbleRef bubble, bool popped, PopCause cause) override;
    void ShotLanded() override { ++state.ballCounter; }
    bool HasAnyChance() const override;
    void AnnounceVictory() override;
    void AnnounceDefeated() override { state.gameEnded = true; }

    State state;
};

} // namespace orbrush
