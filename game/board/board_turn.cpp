// What a shot that has landed does: its group pops, chain reactions follow pass by pass, and what
// no longer hangs falls. One pass runs a frame, for as long as the one before found something to pop.

#include "game/board/bubble_board.h"
#include "game/core/unlock_levels.h"

#include <algorithm>
#include <cstdlib>

namespace orbrush {

void BubbleBoard::UpdateProcessList() {
    float dropDelay = 0;
    BubbleRef shot = _lastFlyingBubble;
    if (shot != NO_BUBBLE && !CanAct(bubbles[shot])) {
        Queue(shot, bubbles[shot].touchedWithBlackHole ? PopCause::BlackHole : PopCause::Shot);
        _lastFlyingBubble = shot = NO_BUBBLE;
    }
    if (shot != NO_BUBBLE && ProcessShot(shot, dropDelay)) {
        _lastFlyingBubble = NO_BUBBLE;
        UpdateChangingBubbles();
    }

    if (_nextProcessList.empty()) {
        DropIdleStones();
        return;
    }
    needUpdateBoard = true;
    PopQueued();
    DropHanging(dropDelay);
    normalPowerUps = goldPinRushPowerUps = false;
    needUpdateBullet = true;
}

/// Not when a black hole swallowed it, when it hit the bonus bird, or when it left the field.
bool BubbleBoard::CanAct(const Bubble& shot) const {
    if (shot.isABirdKiller || shot.touchedWithBlackHole)
        return false;
    return shot.isOnBoard || shot.ID == BubbleIds::PARACHUTEBOMB ||
           (shot.ID == BubbleIds::FIREBALL && !TouchedBubbles.empty());
}

/// True when the shot has done all that it does.
bool BubbleBoard::ProcessShot(BubbleRef shot, float& dropDelay) {
    const int id = bubbles[shot].ID;
    if (IsColor(id)) {
        normalPowerUps = bubbles[shot].wasBooster;
        ProcessColorShot(shot);
        return true;
    }
    normalPowerUps = id != BubbleIds::ROWBOMB && id != BubbleIds::PARACHUTEBOMB;
    if (id == BubbleIds::MAGIC) {
        ProcessMagicShot(shot);
        return false;
    }
    if (const std::optional<PopCause> cause = ProcessBooster(shot, dropDelay)) {
        owner->ComboGrows(0);
        QueueGroup(*cause);
    }
    return true;
}

/// Gathers all that the booster takes with it, and tells by what it goes. Nothing for thunder, which has
/// struck when it landed, and for kinds that just lie there.
std::optional<PopCause> BubbleBoard::ProcessBooster(BubbleRef shot, float& dropDelay) {
    constexpr float PARACHUTE_DELAY = 2.5f; // seconds
    switch (bubbles[shot].ID) {
    case BubbleIds::BOMB:
        StartGroup(shot);
        Raise(BoardEvent::BombStarted, shot, 1);
        for (BubbleRef bubble : GetRadiusBubble({bubbles[shot]._positionX, bubbles[shot]._positionY}, 1)) {
            if (bubble == shot)
                continue;
            bubbles[bubble].dieDelayCount = 1;
            _connectedList.push_back(bubble);
        }
        return PopCause::Bomb;
    case BubbleIds::ROWBOMB:
        ActiveThunderEffect(shot, NO_BUBBLE);
        StartGroup(shot);
        return PopCause::Thunder;
    case BubbleIds::PARACHUTEBOMB:
        StartGroup(shot);
        Raise(BoardEvent::BombStarted, shot, 1);
        for (BubbleRef bubble : GetRadiusBubble(CellAt(bubbles[shot].position), 1)) {
            bubbles[bubble].dieDelay = PARACHUTE_DELAY;
            _connectedList.push_back(bubble);
        }
        return PopCause::Bomb;
    case BubbleIds::FIREBALL:
        StartGroup(shot);
        _connectedList.insert(_connectedList.end(), TouchedBubbles.begin(), TouchedBubbles.end());
        dropDelay = LongestDieDelay();
        return PopCause::Fire;
    case BubbleIds::SNAKE:
        StartGroup(shot);
        ProcessSnake(shot);
        dropDelay = LongestDieDelay();
        return PopCause::Snake;
    default:
        return std::nullopt;
    }
}

/// What hangs below the group falls with its last bubble.
float BubbleBoard::LongestDieDelay() const {
    float longest = 0;
    for (BubbleRef bubble : _connectedList)
        longest = std::max(longest, bubbles[bubble].dieDelay);
    return longest;
}

void BubbleBoard::ProcessColorShot(BubbleRef shot) {
    StartGroup(shot);
    GetConnectedBubble(shot);
    UpdateChainBubble();
    if (_connectedList.size() >= LEAST_GROUP) {
        owner->ComboGrows(int(_connectedList.size()));
        QueueGroup(PopCause::Match);
        HitCounter(true);
    } else {
        if (level == UnlockLevels::REBOUND_TUTORIAL_LEVEL)
            Queue(shot, PopCause::Shot); // the lesson forgives a miss
        else if (hitSpecial)
            hitSpecial = false;
        else
            HitCounter(false);
        owner->ComboEnds();
    }
}

/// A magic shot takes a colour that pops; it is a colour bubble from the next pass on.
void BubbleBoard::ProcessMagicShot(BubbleRef shot) {
    int color = 0;
    for (BubbleRef neighbour : Links(bubbles[shot].linkedBubbles)) {
        if (!IsColor(bubbles[neighbour].ID))
            continue;
        color = bubbles[neighbour].ID;
        setsDieDelay = false;
        StartGroup(neighbour);
        GetConnectedBubble(neighbour);
        setsDieDelay = true;
        UpdateChainBubble();
        if (_connectedList.size() + 1 >= LEAST_GROUP) {
            SetBubbleColor(shot, color);
            needUpdateBoard = true;
            return;
        }
    }
    if (color == 0)
        color = GetRandomColor();
    SetBubbleColor(shot, color > 0 ? color : random.Range(1, 7));
    _lastFlyingBubble = NO_BUBBLE;
    UpdateChangingBubbles();
    needUpdateBoard = true;
}

void BubbleBoard::ProcessSnake(BubbleRef shot) {
    BubbleRef victim = bubbles[shot].FirstTouched;
    if (victim == NO_BUBBLE || !bubbles[victim].isOnBoard)
        return;
    UnFreeze(victim);
    const Bubble &s = bubbles[shot], &v = bubbles[victim];
    bool goLeft =
        LocalPosition({s._positionX, s._positionY}).x >= LocalPosition({v._positionX, v._positionY}).x;
    int place = 0;
    for (BubbleRef bubble : SnakePath(victim, goLeft)) {
        if (!bubbles[bubble].IsInvulnerable()) {
            constexpr float MOVE_DELAY = 0.3125f, ANIM_DELAY = 2.2f, DIE_DELAY = 0.3f;
            bubbles[bubble].dieDelay = float(place) * MOVE_DELAY + ANIM_DELAY + DIE_DELAY;
            Raise(BoardEvent::SnakeStep, bubble, place);
        }
        _connectedList.push_back(bubble);
        ++place;
    }
}

void BubbleBoard::HitCounter(bool hit) {
    if (random.Range(0, 2))
        Raise(hit ? BoardEvent::ReactHit : BoardEvent::ReactMiss);
}

void BubbleBoard::Queue(BubbleRef bubble, PopCause cause) {
    auto same = [bubble](const Queued& queued) { return queued.bubble == bubble; };
    if (std::none_of(_nextProcessList.begin(), _nextProcessList.end(), same))
        _nextProcessList.push_back({bubble, cause});
}

void BubbleBoard::QueueGroup(PopCause cause) {
    for (BubbleRef bubble : _connectedList)
        Queue(bubble, cause);
}

/// The shot is the first of its group, and the root from which the group pops outwards.
void BubbleBoard::StartGroup(BubbleRef shot) {
    _connectedList.assign(1, shot);
    chainBubbles.clear();
    marks.assign(bubbles.size(), 0);
    marks[shot] = 1;
    if (setsDieDelay) {
        bubbles[shot].rootDelay = shot;
        bubbles[shot].dieDelayCount = 0;
    }
}

/// Adds the bubbles of the same colour around a bubble, depth first. Chained ones carry the search
/// on but stay out of the group.
void BubbleBoard::GetConnectedBubble(BubbleRef bubble) {
    const Bubble& b = bubbles[bubble];
    for (BubbleRef neighbour : b.linkedBubbles) {
        const Bubble& n = bubbles[neighbour];
        bool matches =
            !n.isFreezed && (n.ID == b.ID || n.special == DoubleWith(b.ID) || b.special == DoubleWith(n.ID));
        if (!matches || marks[neighbour])
            continue;
        marks[neighbour] = 1;
        if (n.chainCount >= 1) {
            // What lies behind it still pops outwards from the shot.
            bubbles[neighbour].rootDelay = b.rootDelay;
            chainBubbles.push_back(neighbour);
        } else {
            SetDieDelay(neighbour, bubble);
            _connectedList.push_back(neighbour);
        }
        GetConnectedBubble(neighbour);
    }
}

void BubbleBoard::SetDieDelay(BubbleRef bubble, BubbleRef from) {
    if (!setsDieDelay)
        return;
    Bubble& b = bubbles[bubble];
    BubbleRef root = bubbles[from].rootDelay;
    if (root == NO_BUBBLE) {
        b.rootDelay = bubble;
        b.dieDelayCount = 0;
        return;
    }
    b.rootDelay = root;
    b.dieDelayCount = int16_t(std::abs(bubbles[root]._positionX - b._positionX) +
                              std::abs(bubbles[root]._positionY - b._positionY));
}

/// A chain loosens when the shot's group is a real one, or met another chain.
void BubbleBoard::UpdateChainBubble() {
    if (chainBubbles.size() >= 2 || (chainBubbles.size() == 1 && _connectedList.size() >= 2))
        for (BubbleRef bubble : chainBubbles)
            LoosenChain(bubble);
    chainBubbles.clear();
}

void BubbleBoard::LoosenChain(BubbleRef bubble) {
    --bubbles[bubble].chainCount;
    Raise(BoardEvent::ChainBroken, bubble, bubbles[bubble].chainCount);
}

void BubbleBoard::PopQueued() {
    _processingList.swap(_nextProcessList);
    _nextProcessList.clear();
    std::erase_if(_processingList, [this](const Queued& queued) {
        return bubbles[queued.bubble].IsInvulnerable() || bubbles[queued.bubble].markedToKill;
    });
    for (auto [bubble, cause] : _processingList) {
        CheckIfBoost(bubble);
        Leave(bubble);
        bubbles[bubble].markedToKill = true;
        DisconnectBubble(bubble, true);
        ++ChainCount;
    }
    if (!_processingList.empty())
        bubbles[_processingList.back().bubble].IsLastBubble = ChainCount > 8;
    for (auto [bubble, cause] : _processingList)
        owner->BubbleLeft(bubble, true, cause);
}

void BubbleBoard::Drop(BubbleRef bubble, float delay) {
    Bubble& b = bubbles[bubble];
    Leave(bubble);
    b.markedToKill = true;
    b.delayedDrop = delay;
    DisconnectBubble(bubble, false);
    owner->BubbleLeft(bubble, false, PopCause::Match);
}

/// Everything that is linked to the top row or to a stone hangs; the rest falls, newest first.
void BubbleBoard::DropHanging(float dropDelay) {
    marks.assign(bubbles.size(), 0);
    std::vector<BubbleRef>& reached = _connectedList;
    reached.clear();
    for (BubbleRef bubble : _bubbleList) {
        const Bubble& b = bubbles[bubble];
        if ((b._positionY == 0 || b.ID == BubbleIds::STONE) && b.securedBubble) {
            marks[bubble] = 1;
            reached.push_back(bubble);
        }
    }
    for (size_t i = 0; i < reached.size(); ++i)
        for (BubbleRef neighbour : bubbles[reached[i]].linkedBubbles)
            if (!marks[neighbour]) {
                marks[neighbour] = 1;
                reached.push_back(neighbour);
            }

    int dropped = 0;
    if (reached.size() < _bubbleList.size())
        for (int i = int(_bubbleList.size()) - 1; i >= 0; --i)
            if (BubbleRef bubble = _bubbleList[i]; !marks[bubble]) {
                Drop(bubble, dropDelay);
                ++dropped;
            }

    auto isSpecialKind = [this](BubbleRef bubble) {
        return bubbles[bubble].ID >= BubbleIds::IRON && bubbles[bubble].ID <= BubbleIds::BLACKHOLE;
    };
    if (std::all_of(_bubbleList.begin(), _bubbleList.end(), isSpecialKind))
        while (!_bubbleList.empty()) {
            Drop(_bubbleList.back(), dropDelay);
            ++dropped;
        }
    if (dropped > 0)
        owner->GiveDropReward(dropped);
}

/// The view follows the lowest bubble. Stones that are left over far below everything else would hold it
/// there while the player can't see what to shoot at: they let go.
void BubbleBoard::DropIdleStones() {
    if (!HasBubbleOfId(BubbleIds::STONE))
        return;
    const int lowest = LowestRowInPlay() - VISIBLE_ROWS / 2;
    bool letsGo = false;
    for (BubbleRef bubble : _bubbleList)
        if (Bubble& b = bubbles[bubble];
            b.ID == BubbleIds::STONE && b.securedBubble && b._positionY < lowest) {
            b.securedBubble = false;
            letsGo = true;
        }
    if (!letsGo)
        return;
    DropHanging(0);
    needUpdateBoard = true;
}

void BubbleBoard::DropBubbles(std::vector<BubbleRef> those) {
    for (BubbleRef bubble : those)
        Drop(bubble, 0);
    needUpdateBoard = true;
}

} // namespace orbrush
