#include "game/board/level_play.h"

#include "game/core/unlock_levels.h"
#include "game/progress/first_levels.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace orbrush {
namespace {
constexpr int MAX_TURN_FRAMES = 20000;
constexpr int FREE_BOOSTER_COMBO = 25;
} // namespace

LevelPlay::LevelPlay(const Setup& setup) {
    state.level = setup.level;
    state.allottedBubbles = state.remainBubbleShoot =
        setup.balls + setup.extraBounds.Clamp(setup.balls, setup.extraBalls);
    state.requiredSquirrel = setup.mapData->CountSquirrel();
    state.starTargets = setup.starTargets;
    state.pointRules = setup.pointRules;
    state.cannon = setup.space.cannon;
    state.flyingSpeed = setup.space.flyingSpeed;
    board.InitBubbleBoard(*this, *setup.mapData, setup.level, setup.space, setup.seed);
    board.needUpdateBullet =
        setup.level == UnlockLevels::REBOUND_TUTORIAL_LEVEL; // its first colours are part of the lesson, too
}

LevelPlay& LevelPlay::operator=(const LevelPlay& other) {
    board = other.board;
    board.SetOwner(*this);
    state = other.state;
    return *this;
}

void LevelPlay::SetSpace(const BoardSpace& space) {
    board.SetSpace(space);
    state.cannon = space.cannon;
}

void LevelPlay::Frame() {
    if (state.gameEnded)
        return;
    if (state.isGameAboutToWin && !board.getBubbleList().empty())
        board.DropEveryThing();
    if (state._waitingBubble == NO_BUBBLE)
        CreateBubbleBullet();
    if (state._loadedBubble == NO_BUBBLE && state._waitingBubble != NO_BUBBLE &&
        board.FlyingBubbles().empty())
        LoadBubbleBullet();
    board.MoveFlyingBubbles();
    if (board.needUpdateBullet)
        UpdateBulletBubbles();
    board.Update();
}

bool LevelPlay::IsResting() const {
    return state.gameEnded || (board.IsResting() && !board.needUpdateBullet && CanShoot());
}

void LevelPlay::FinishTurn() {
    for (int frame = 0; frame < MAX_TURN_FRAMES && !IsResting(); ++frame) {
        Frame();
        if (board.FlyingBubbles().empty())
            board.FinishScroll();
    }
}

void LevelPlay::PlayTurn(float angle) {
    FinishTurn();
    ShootBubble(angle);
    FinishTurn();
}

void LevelPlay::ShootBubble(float angle, Vec2 touchPoint) {
    if (!CanShoot())
        return;
    state._lastHittedBubble = state._loadedBubble;
    state._loadedBubble = NO_BUBBLE;
    state.isNextBubbleFree = IsBoost(state._lastHittedBubble);
    board.Shoot(state._lastHittedBubble, VelocityOf(angle), touchPoint);
}

Vec2 LevelPlay::VelocityOf(float angle) const {
    angle = Clamp(angle, MIN_ROTATION_ANGLE, MAX_ROTATION_ANGLE) * DEGREES;
    return {state.flyingSpeed * std::cos(angle), state.flyingSpeed * std::sin(angle)};
}

float LevelPlay::GetAngle(Vec2 touch) const {
    Vec2 way = touch - state.cannon;
    float angle = std::atan2(way.y, way.x) / DEGREES;
    if (angle < -90)
        angle += 360; // below and to the left of the cannon is still left
    return Clamp(angle, MIN_ROTATION_ANGLE, MAX_ROTATION_ANGLE);
}

BubbleBoard::Landing LevelPlay::PredictLanding(float angle) const {
    if (!CanShoot())
        return {};
    return board.PredictLanding(board.Get(state._loadedBubble).ID, state.cannon, VelocityOf(angle));
}

int LevelPlay::ShotsLeft() const {
    return state.remainBubbleShoot + (state._waitingBubble != NO_BUBBLE) + (state._loadedBubble != NO_BUBBLE);
}

int LevelPlay::GetRandomColorBubble(bool isReshuffle) {
    const auto scripted = ScriptedColors(state.level);
    while (state.scriptedColorsUsed < scripted.size())
        if (const int color = scripted[state.scriptedColorsUsed++]; board.HasBubbleOfId(color))
            return color;
    return board.GetNextCannonBubble(isReshuffle);
}

/// A new waiting bubble takes its shot from the supply, unless a booster was shot: that took the place
/// of a bubble that had been paid for, so another one follows even when the supply is used up.
void LevelPlay::CreateBubbleBullet() {
    if (state.remainBubbleShoot == 0 && !state.isNextBubbleFree)
        return;
    const int id = state.queuedBoosters.empty() ? GetRandomColorBubble(false) : TakeQueuedBooster();
    if (id <= 0)
        return;
    state._waitingBubble = board.AddShot(id, state.cannon);
    if (!std::exchange(state.isNextBubbleFree, false))
        --state.remainBubbleShoot;
    Raise(BoardEvent::CannonWaiting, state._waitingBubble);
}

void LevelPlay::LoadBubbleBullet() {
    state._loadedBubble = state._waitingBubble;
    state._waitingBubble = NO_BUBBLE;
    Raise(BoardEvent::CannonLoaded, state._loadedBubble);
    CreateBubbleBullet();
}

bool LevelPlay::IsBoost(BubbleRef bubble) const {
    return board.Get(bubble).wasBooster;
}

bool LevelPlay::SwapCannonBubbles() {
    if (state._loadedBubble == NO_BUBBLE || state._waitingBubble == NO_BUBBLE)
        return false;
    std::swap(state._loadedBubble, state._waitingBubble);
    Raise(BoardEvent::CannonSwapped, state._loadedBubble).other = state._waitingBubble;
    return true;
}

void LevelPlay::ConvertToBoostBubble(int id) {
    if (state._loadedBubble == NO_BUBBLE)
        return;
    board.SetBubbleColor(state._loadedBubble, id);
    Raise(BoardEvent::FreeBooster, state._loadedBubble, id);
}

void LevelPlay::GiveBooster(int id) {
    if (state._loadedBubble != NO_BUBBLE && !IsBoost(state._loadedBubble))
        ConvertToBoostBubble(id);
    else if (state._waitingBubble != NO_BUBBLE && !IsBoost(state._waitingBubble))
        board.SetBubbleColor(state._waitingBubble, id);
    else
        state.queuedBoosters.push_back(id);
}

int LevelPlay::TakeQueuedBooster() {
    const int id = state.queuedBoosters.front();
    state.queuedBoosters.erase(state.queuedBoosters.begin());
    return id;
}

/// Bubbles in the cannon whose colour is gone from the board get a new one.
void LevelPlay::UpdateBulletBubbles() {
    board.needUpdateBullet = false;
    const auto& list = board.getBubbleList();
    if (list.empty())
        return;
    if (state.level == UnlockLevels::REBOUND_TUTORIAL_LEVEL) {
        int target = board.NearestComboColor(6);
        for (BubbleRef bubble : {state._waitingBubble, state._loadedBubble})
            if (target > 0 && bubble != NO_BUBBLE && !IsBoost(bubble) && board.Get(bubble).ID != target)
                board.SetBubbleColor(bubble, target);
    }
    if (state.level == 2 && state._loadedBubble != NO_BUBBLE && !IsBoost(state._loadedBubble)) {
        int index = int(list.size()) - (board.Coin() ? 11 : 1);
        if (index >= 0)
            if (int id = board.Get(list[index]).ID; IsColor(id) && id != board.Get(state._loadedBubble).ID)
                board.SetBubbleColor(state._loadedBubble, id);
    }
    RecolorWhenGone(state._waitingBubble);
    RecolorWhenGone(state._loadedBubble);
}

void LevelPlay::RecolorWhenGone(BubbleRef bubble) {
    if (bubble == NO_BUBBLE || IsBoost(bubble) || board.HasBubbleOfId(board.Get(bubble).ID))
        return;
    if (int color = GetRandomColorBubble(false); color > 0)
        board.SetBubbleColor(bubble, color);
}

BoardEvent& LevelPlay::Raise(BoardEvent::Kind kind, BubbleRef bubble, int value) {
    return board.Raise(kind, bubble, value);
}

void LevelPlay::ComboGrows(int groupSize) {
    ++state.comboCount;
    BoardEvent& event = Raise(BoardEvent::Combo, NO_BUBBLE, state.comboCount);
    event.other = BubbleRef(groupSize);
    Score(event, state.pointRules->Combo(state.comboCount));
    if (state.comboCount % FREE_BOOSTER_COMBO == 0)
        GiveBooster(board.Coin() ? BubbleIds::MAGIC : BubbleIds::BOMB);
}

void LevelPlay::ComboEnds() {
    state.comboCount = 0;
}

/// One step of points for every bubble that fell, and one more.
void LevelPlay::GiveDropReward(int size) {
    int points = 0;
    for (int left = size; left >= 0; --left)
        points += state.pointRules->Drop(left) + 10;
    Score(Raise(BoardEvent::DropReward, NO_BUBBLE, size), points);
}

void LevelPlay::Score(BoardEvent& event, int points) {
    state.currentScore += points;
    event.points = points;
}

void LevelPlay::BubbleLeft(BubbleRef bubble, bool popped, PopCause cause) {
    const Bubble& b = board.Get(bubble);
    int points = board.goldPinRushPowerUps ? 40 : board.normalPowerUps ? 20 : 10;
    float delay = popped ? std::max(b.dieDelay, float(b.dieDelayCount) * 0.05f) : b.delayedDrop;
    BoardEvent& event = Raise(popped ? BoardEvent::Popped : BoardEvent::Fell, bubble);
    Score(event, points);
    event.cause = cause;
    event.delay = delay;
    event.isLast = b.IsLastBubble;
    if (event.isLast)
        event.value = board.ChainCount;
    if (popped && IsColor(b.ID))
        ++state.popped[size_t(b.ID)];
    if (b.touchedWithBlackHole)
        for (BubbleRef neighbour : b.linkedBubbles)
            if (board.Get(neighbour).ID == BubbleIds::BLACKHOLE && event.other == NO_BUBBLE)
                event.other = neighbour;

    const auto raiseWithIt = [&](BoardEvent::Kind kind, int value) {
        BoardEvent& what = Raise(kind, bubble, value);
        what.delay = delay;
        what.cause = popped ? cause : PopCause::Fall;
    };
    switch (b.special) {
    case BubbleSpecialIds::RESCUE_BIRD:
        raiseWithIt(BoardEvent::BirdFreed, ++state.currentSquirrel);
        if (state.currentSquirrel == state.requiredSquirrel)
            state.isGameAboutToWin = true;
        break;
    case BubbleSpecialIds::PLUS_ONE_BUBBLE:
    case BubbleSpecialIds::MINUS_ONE_BUBBLE: {
        if (!popped)
            break; // only who hits them gains or loses
        int change = b.special == BubbleSpecialIds::PLUS_ONE_BUBBLE ? 1 : -1;
        state.remainBubbleShoot = std::max(state.remainBubbleShoot + change, 0);
        raiseWithIt(BoardEvent::ShotsChanged, change);
        break;
    }
    default:
        if (b.special == BubbleSpecialIds::KEY || IsEventItem(b.special)) {
            ++state.collected[b.special];
            raiseWithIt(BoardEvent::ItemCollected, b.special);
        }
        break;
    }
}

int LevelPlay::Collected(int item) const {
    const auto found = state.collected.find(item);
    return found == state.collected.end() ? 0 : found->second;
}

bool LevelPlay::HasAnyChance() const {
    return state.isGameAboutToWin || ShotsLeft() > 0 || !board.FlyingBubbles().empty();
}

/// Shots in flight are given back and count as left.
void LevelPlay::AnnounceVictory() {
    state.gameEnded = state.levelCleared = true;
    state.remainBubbleShoot += int(board.FlyingBubbles().size());
}

void LevelPlay::GameContinued() {
    state.gameEnded = state.levelCleared;
    board.needUpdateBullet = true;
}

int LevelPlay::ScoreWithShotsLeft() const {
    int score = state.currentScore;
    for (int left = ShotsLeft(); left > 0; --left)
        score += WinShotReward(left);
    return score;
}

int LevelPlay::GiveWinBubbleReward() {
    const int left = ShotsLeft();
    if (left == 0)
        return 0;
    state.remainBubbleShoot = left - 1;
    state._loadedBubble = state._waitingBubble = NO_BUBBLE;
    const int points = WinShotReward(left);
    state.currentScore += points;
    return points;
}

} // namespace orbrush
