// Special bubbles: each only queues what it takes with it. The popping itself, and the next link of a
// chain reaction, come with the next pass of the turn.

#include "game/board/bubble_board.h"

#include <algorithm>
#include <cstdlib>

namespace orbrush {

/// A shot landed beside a bubble, or, without a shot, a thunder landed beside nothing.
void BubbleBoard::ActivateSpecialBubbleBurstEffect(BubbleRef shot, BubbleRef attached) {
    const Bubble& a = bubbles[attached];
    if (IsEventItem(a.special)) {
        hitSpecial = true;
        if (shot != NO_BUBBLE)
            Queue(shot, PopCause::Shot);
        Queue(attached, PopCause::Item);
        needUpdateBoard = true;
        return;
    }
    switch (a.ID) {
    case BubbleIds::THUNDER:
        hitSpecial = goldPinRushPowerUps = true;
        ActiveThunderEffect(attached, NO_BUBBLE);
        break;
    case BubbleIds::THUNDER_VERTICAL:
        hitSpecial = true;
        ActiveVerticalThunderEffect(attached);
        break;
    case BubbleIds::MUSHROOM:
        hitSpecial = true;
        Raise(BoardEvent::MushroomStarted, attached, shot == NO_BUBBLE ? 0 : bubbles[shot].ID);
        ActivePlasmaEffect(shot == NO_BUBBLE ? 0 : bubbles[shot].ID);
        Queue(attached, PopCause::Mushroom);
        break;
    case BubbleIds::BOMB:
    case BubbleIds::BIGBOMB:
        hitSpecial = goldPinRushPowerUps = true;
        ActiveBombEffect(attached, a.ID == BubbleIds::BOMB ? 1 : 2);
        Queue(attached, PopCause::Bomb);
        break;
    default:
        break;
    }
}

/// The whole row of a bubble. In the top row, what hung from it holds nothing up any more.
void BubbleBoard::ActiveThunderEffect(BubbleRef root, BubbleRef thunderRef) {
    const int row = bubbles[root]._positionY, column = bubbles[root]._positionX;
    Raise(BoardEvent::ThunderStruck, root);
    std::vector<BubbleRef> struck;
    for (int x = 0; x < FULL_ROW; ++x)
        if (BubbleRef bubble = GetBubbleAtGrid(x, row); bubble != NO_BUBBLE)
            struck.push_back(bubble);
    std::sort(struck.begin(), struck.end(),
              [this](BubbleRef x, BubbleRef y) { return bubbles[x].listOrder < bubbles[y].listOrder; });
    for (BubbleRef bubble : struck) {
        bubbles[bubble].dieDelayCount = int16_t(std::abs(bubbles[bubble]._positionX - column));
        Queue(bubble, PopCause::Thunder);
        if (row == 0)
            for (BubbleRef neighbour : bubbles[bubble].linkedBubbles)
                bubbles[neighbour].securedBubble = false;
    }
    if (thunderRef != NO_BUBBLE)
        Queue(thunderRef, PopCause::Thunder);
    needUpdateBoard = true;
}

void BubbleBoard::ActiveVerticalThunderEffect(BubbleRef root) {
    const int row = bubbles[root]._positionY, column = bubbles[root]._positionX;
    Raise(BoardEvent::ThunderVertical, root);
    for (int up = 0; up <= MAX_VERTICAL_THUNDER_UP; ++up)
        if (BubbleRef bubble = GetBubbleAtGrid(column, row + up); bubble != NO_BUBBLE) {
            bubbles[bubble].dieDelayCount = int16_t(up);
            Queue(bubble, PopCause::Thunder);
        }
    needUpdateBoard = true;
}

/// Every bubble of a colour pops, in the order of the board's list; chained ones only loosen.
void BubbleBoard::ActivePlasmaEffect(int color) {
    if (!IsColor(color))
        color = GetRandomColor();
    int step = 0;
    for (BubbleRef bubble : _bubbleList) {
        if (bubbles[bubble].ID != color)
            continue;
        UnFreeze(bubble);
        if (bubbles[bubble].chainCount >= 1) {
            LoosenChain(bubble);
        } else {
            bubbles[bubble].dieDelayCount = int16_t(++step);
            Queue(bubble, PopCause::Mushroom);
        }
    }
    needUpdateBoard = true;
}

void BubbleBoard::ActiveBombEffect(BubbleRef bomb, float radius) {
    Raise(BoardEvent::BombStarted, bomb, int(radius));
    for (BubbleRef bubble : GetRadiusBubble({bubbles[bomb]._positionX, bubbles[bomb]._positionY}, radius)) {
        bubbles[bubble].dieDelayCount = 1;
        Queue(bubble, PopCause::Bomb);
    }
    needUpdateBoard = true;
}

/// Nearest first, equal distances in the order of the board's list.
std::vector<BubbleRef> BubbleBoard::GetRadiusBubble(Cell center, float radius) const {
    struct Found {
        float gap;
        int order;
        BubbleRef bubble;
    };
    std::vector<Found> found;
    int reach = int(radius / ROW_PITCH) + 1;
    for (int y = center.y - reach; y <= center.y + reach; ++y)
        for (int x = center.x - reach; x <= center.x + reach; ++x)
            if (BubbleRef bubble = GetBubbleAtGrid(x, y); bubble != NO_BUBBLE)
                if (float gap = (LocalPosition({x, y}) - LocalPosition(center)).Length(); gap < radius)
                    found.push_back({gap, bubbles[bubble].listOrder, bubble});
    std::sort(found.begin(), found.end(), [](const Found& x, const Found& y) {
        return x.gap != y.gap ? x.gap < y.gap : x.order < y.order;
    });
    std::vector<BubbleRef> sorted;
    for (const Found& f : found)
        sorted.push_back(f.bubble);
    return sorted;
}

/// A booster that pops sets off its own area: so chain reactions run from pass to pass.
void BubbleBoard::CheckIfBoost(BubbleRef bubble) {
    if (!bubbles[bubble].isOnBoard)
        return;
    switch (bubbles[bubble].ID) {
    case BubbleIds::THUNDER:
        return ActiveThunderEffect(bubble, NO_BUBBLE);
    case BubbleIds::BOMB:
        return ActiveBombEffect(bubble, 1);
    case BubbleIds::BIGBOMB:
        return ActiveBombEffect(bubble, 2);
    default:
        return;
    }
}

/// The snake zigzags up from its first victim, ten bubbles at most.
std::vector<BubbleRef> BubbleBoard::SnakePath(BubbleRef first, bool goLeft) {
    std::vector<BubbleRef> path{first};
    while (int(path.size()) < SNAKE_LENGTH) {
        std::vector<BubbleRef> next = GetSnakeNextNeighbour(path.back(), path);
        if (next.empty())
            break;
        BubbleRef pick = PickClosest(path.back(), next, goLeft);
        if (pick != NO_BUBBLE) {
            goLeft = !goLeft;
        } else {
            pick = PickClosest(path.back(), next, !goLeft);
            if (pick == NO_BUBBLE)
                pick = next[random.Range(0, int(next.size()))];
        }
        path.push_back(pick);
    }
    return path;
}

std::vector<BubbleRef> BubbleBoard::GetSnakeNextNeighbour(BubbleRef root,
                                                          const std::vector<BubbleRef>& toIgnore) const {
    std::vector<BubbleRef> next;
    for (int up : {1, 0, -1}) {
        for (BubbleRef neighbour : bubbles[root].linkedBubbles)
            if (bubbles[neighbour]._positionY == bubbles[root]._positionY + up &&
                bubbles[neighbour].ID != BubbleIds::SNAKE &&
                std::find(toIgnore.begin(), toIgnore.end(), neighbour) == toIgnore.end())
                next.push_back(neighbour);
        if (!next.empty())
            break;
    }
    return next;
}

BubbleRef BubbleBoard::PickClosest(BubbleRef root, const std::vector<BubbleRef>& next, bool left) const {
    BubbleRef closest = NO_BUBBLE;
    int closestGap = 1000;
    for (BubbleRef bubble : next) {
        int gap = bubbles[root]._positionX - bubbles[bubble]._positionX;
        if (!left)
            gap = -gap;
        if (gap >= 0 && gap <= closestGap) {
            closest = bubble;
            closestGap = gap;
        }
    }
    return closest;
}

void BubbleBoard::UpdateChangingBubbles() {
    for (BubbleRef bubble : _bubbleList) {
        const Bubble& b = bubbles[bubble];
        auto same = [bubble](const Queued& queued) { return queued.bubble == bubble; };
        if (b.IsChanging() && std::none_of(_nextProcessList.begin(), _nextProcessList.end(), same))
            if (int color = GetRandomColor(); color > 0)
                SetBubbleColor(bubble, ColoredId(color, BubbleSpecialIds::CHANGING));
    }
}

} // namespace orbrush
