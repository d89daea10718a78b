#include "game/board/bubble_board.h"

#include <algorithm>
#include <cmath>

namespace orbrush {

void BubbleBoard::InitBubbleBoard(BoardOwner& newOwner, const MapData& mapData, int newLevel,
                                  const BoardSpace& newSpace, uint64_t seed) {
    auto isHit = std::move(IsHitByBubble);
    bool recording = recordEvents, helps = CAN_HELP_PLAYER;
    *this = BubbleBoard{};
    IsHitByBubble = std::move(isHit);
    recordEvents = recording;
    CAN_HELP_PLAYER = helps;
    owner = &newOwner;
    space = newSpace;
    level = newLevel;
    random.Seed(seed);
    isStartWithLeft = mapData.isStartWithLeft;

    const auto& entries = mapData.BubbleData;
    bubbles.reserve(entries.size() + 128);
    _bubbleList.reserve(entries.size() + 128);
    bool hasColor = std::any_of(entries.begin(), entries.end(), [](auto& e) { return e.id <= 10; });
    float lowestX = 1000, highestX = -1000;
    for (size_t i = 0; i < entries.size(); ++i) {
        int id = entries[i].id;
        while (id == BubbleIds::RANDOM_COLOR && hasColor)
            if (int drawn = entries[random.Range(0, int(entries.size()))].id; drawn <= 10)
                id = drawn;
        BubbleRef bubble = CreateBubbleAt({entries[i].x, entries[i].y}, id);
        bubbles[bubble].counterID = int16_t(i);
        float x = LocalPosition({entries[i].x, entries[i].y}).x;
        lowestX = std::min(lowestX, x);
        highestX = std::max(highestX, x);
    }
    if (!entries.empty())
        position.x = -(std::abs(lowestX) + std::abs(highestX)) / 2;
    AlmostThereRowCount = random.Range(4, 6);
    UpdateLowest();
    FinishScroll();
    needUpdateBoard = true;
}

Vec2 BubbleBoard::PositionOf(BubbleRef bubble) const {
    const Bubble& b = bubbles[bubble];
    return b.isMoving || b._positionX < 0 ? b.position : WorldPosition({b._positionX, b._positionY});
}

BubbleRef BubbleBoard::CreateBubbleAt(Cell cell, int id) {
    BubbleRef bubble = BubbleRef(bubbles.size());
    bubbles.emplace_back().SetBubbleColor(id);
    Join(bubble, cell);
    SetBubbleLinks(bubble);
    return bubble;
}

/// Puts a bubble into a free cell and at the end of the board's list.
void BubbleBoard::Join(BubbleRef bubble, Cell cell) {
    Bubble& b = bubbles[bubble];
    b._positionX = int16_t(cell.x);
    b._positionY = int16_t(cell.y);
    b.isOnBoard = true;
    b.listOrder = nextListOrder++;
    _bubbleList.push_back(bubble);
    if (size_t(-cell.y) >= rowCounts.size()) {
        rowCounts.resize(-cell.y + 1);
        cells.resize(rowCounts.size() * FULL_ROW, NO_BUBBLE);
    }
    cells[size_t(-cell.y) * FULL_ROW + cell.x] = bubble;
    ++rowCounts[-cell.y];
    ++idCounts[b.ID];
}

void BubbleBoard::Leave(BubbleRef bubble) {
    Bubble& b = bubbles[bubble];
    if (!b.isOnBoard)
        return;
    b.isOnBoard = false;
    // The list is sorted by listOrder.
    auto found =
        std::lower_bound(_bubbleList.begin(), _bubbleList.end(), b.listOrder,
                         [this](BubbleRef other, int order) { return bubbles[other].listOrder < order; });
    _bubbleList.erase(found);
    cells[size_t(-b._positionY) * FULL_ROW + b._positionX] = NO_BUBBLE;
    --rowCounts[-b._positionY];
    --idCounts[b.ID];
}

void BubbleBoard::SetBubbleLinks(BubbleRef bubble) {
    Bubble& b = bubbles[bubble];
    ForEachBubbleAround({b._positionX, b._positionY}, [&](BubbleRef neighbour) {
        b.linkedBubbles.Add(neighbour);
        if (!bubbles[neighbour].linkedBubbles.Contains(bubble))
            bubbles[neighbour].linkedBubbles.Add(bubble);
    });
}

/// Takes a bubble out of its neighbours' links; one that pops thaws its frozen neighbours.
void BubbleBoard::DisconnectBubble(BubbleRef bubble, bool isKilled) {
    for (BubbleRef neighbour : bubbles[bubble].linkedBubbles) {
        bubbles[neighbour].linkedBubbles.Remove(bubble);
        if (isKilled)
            UnFreeze(neighbour);
    }
}

void BubbleBoard::UnFreeze(BubbleRef bubble) {
    if (!bubbles[bubble].isFreezed)
        return;
    bubbles[bubble].isFreezed = false;
    Raise(BoardEvent::Thawed, bubble);
}

void BubbleBoard::SetBubbleColor(BubbleRef bubble, int id) {
    Bubble& b = bubbles[bubble];
    if (b.isOnBoard)
        --idCounts[b.ID];
    b.SetBubbleColor(id);
    if (b.isOnBoard) {
        ++idCounts[b.ID];
        needUpdateBullet = true; // it may have been the last one of its colour
    }
    Raise(BoardEvent::Recolored, bubble, id);
}

BoardEvent& BubbleBoard::Raise(BoardEvent::Kind kind, BubbleRef bubble, int value) {
    static thread_local BoardEvent ignored;
    if (!recordEvents)
        return ignored;
    BoardEvent& event = events.emplace_back();
    event.kind = kind;
    event.bubble = bubble;
    event.value = value;
    if (bubble != NO_BUBBLE) {
        event.position = PositionOf(bubble);
        event.isHidden = bubbles[bubble]._positionX >= 0 && bubbles[bubble]._positionY >= FirstHiddenRow();
    }
    return event;
}

void BubbleBoard::Update() {
    if (needUpdateBoard) {
        needUpdateBoard = false;
        needUpdateMoving = true;
        UpdateProcessList();
        UpdateLowest();
        UpdateWinLose();
    } else if (_flyingBubbles.empty() && !owner->HasAnyChance()) {
        UpdateWinLose(); // shots can run out between two turns, too
    }
    if (IsScrolling())
        UpdateMoving();
    if (!_flyingBubbles.empty())
        UpdateFlyingBubble();
    if (showAlmostThereText && lowestBubbleY < 0 && -lowestBubbleY < AlmostThereRowCount) {
        showAlmostThereText = false;
        Raise(BoardEvent::AlmostThere);
    }
}

void BubbleBoard::UpdateLowest() {
    int row = int(rowCounts.size()) - 1;
    while (row > 0 && rowCounts[row] == 0)
        --row;
    lowestBubbleY = row > 0 ? -row : 0;
    lowestBubblePos = position.y + float(lowestBubbleY) * ROW_PITCH;
}

int BubbleBoard::LowestRowInPlay() const {
    int lowest = 0;
    for (BubbleRef bubble : _bubbleList)
        if (bubbles[bubble].IsInPlay())
            lowest = std::min(lowest, int(bubbles[bubble]._positionY));
    return lowest;
}

float BubbleBoard::TargetHeight() const {
    int rows = 1 - lowestBubbleY;
    float hidden = rows <= space.visibleRows ? 0 : float(rows - space.visibleRows) * ROW_PITCH;
    return space.topLimit + hidden - space.boardAdjustment;
}

void BubbleBoard::SetSpace(const BoardSpace& newSpace) {
    const float before = TargetHeight();
    space = newSpace;
    position.y += TargetHeight() - before;
    UpdateLowest();
}

float BubbleBoard::LowerEdge() const {
    return std::min(position.y, TargetHeight()) + float(lowestBubbleY) * ROW_PITCH - COLUMN_PITCH / 2;
}

void BubbleBoard::UpdateMoving() {
    constexpr float SPEED = 0.03f;
    float target = TargetHeight();
    if (std::abs(position.y - target) > SPEED)
        position.y += position.y > target ? -SPEED : SPEED;
    else
        FinishScroll();
    lowestBubblePos = position.y + float(lowestBubbleY) * ROW_PITCH;
}

void BubbleBoard::FinishScroll() {
    position.y = TargetHeight();
    lowestBubblePos = position.y + float(lowestBubbleY) * ROW_PITCH;
    needUpdateMoving = false;
}

void BubbleBoard::UpdateWinLose() {
    if (hasAnnouncedEnd)
        return;
    // What has no colour can't be shot away: a board with nothing else is cleared.
    bool nothingToShoot =
        std::none_of(idCounts.begin() + 1, idCounts.begin() + 8, [](int count) { return count > 0; });
    if (nothingToShoot) {
        if (needUpdateBoard && !_bubbleList.empty())
            return; // let the last chain run out
        if (!_bubbleList.empty())
            DropEveryThing();
        hasAnnouncedEnd = true;
        Raise(BoardEvent::Victory);
        owner->AnnounceVictory();
    } else if (!owner->HasAnyChance() && !needUpdateBoard) {
        Raise(BoardEvent::Defeat);
        owner->AnnounceDefeated();
    }
}

} // namespace orbrush
