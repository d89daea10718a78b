// Boosters and event items that take the place of bubbles on the board.

#include "game/board/bubble_board.h"

#include <algorithm>

namespace orbrush {
namespace {

/// Contents of value, and specials that are better left alone. What hangs on a stone would float without it.
bool CanBeReplaced(const Bubble& b) {
    constexpr int CONTENTS[] = {1, 2, 3, 7, 8, 9, 25, 30, 31, 32, 33, 34, 35, 55};
    constexpr int KINDS[] = {14, 15, 20, 25, 26, 27, 41};
    return !IsEventItem(b.special) &&
           std::find(std::begin(CONTENTS), std::end(CONTENTS), b.special) == std::end(CONTENTS) &&
           std::find(std::begin(KINDS), std::end(KINDS), b.ID) == std::end(KINDS);
}

} // namespace

BubbleRef BubbleBoard::GetRandomBubble(int from, int to, bool leaveSpecialBubbleRow,
                                       bool leaveThunderBubbleRow, int itration, int maxItration,
                                       bool onlyOrdinary) {
    if (itration >= maxItration)
        return NO_BUBBLE;
    std::vector<BubbleRef> candidates;
    std::vector<int> mushroomRows;
    auto isRecorded = [&](int row) {
        return std::find(mushroomRows.begin(), mushroomRows.end(), row) != mushroomRows.end();
    };
    for (int i = int(_bubbleList.size()) - 1; i >= 1; --i) {
        const Bubble& b = bubbles[_bubbleList[i]];
        if (b._positionY < from || b._positionY > to || !CanBeReplaced(b) || (onlyOrdinary && !IsColor(b.ID)))
            continue;
        if (b.ID == BubbleIds::MUSHROOM && leaveSpecialBubbleRow && !isRecorded(b._positionY))
            mushroomRows.push_back(b._positionY);
        else
            candidates.push_back(_bubbleList[i]);
    }
    if (leaveThunderBubbleRow)
        std::erase_if(candidates, [&](BubbleRef bubble) { return isRecorded(bubbles[bubble]._positionY); });
    if (candidates.empty())
        return GetRandomBubble(from, to, true, false, itration + 1, 2, false);
    return candidates[random.Range(0, int(candidates.size()))];
}

BubbleRef BubbleBoard::FindPlace(int rowsUp) {
    return GetRandomBubble(lowestBubbleY, lowestBubbleY + rowsUp, true, true, 0, 2, false);
}

void BubbleBoard::PlaceBooster(BubbleRef bubble, int boosterId) {
    if (bubble == NO_BUBBLE || !bubbles[bubble].isOnBoard)
        return;
    SetBubbleColor(bubble, boosterId);
    Raise(BoardEvent::BoosterPlaced, bubble, boosterId);
}

BubbleRef BubbleBoard::AddEventItemToBoard(int eventBubbleId) {
    BubbleRef bubble = FindPlace(11);
    if (bubble == NO_BUBBLE)
        return bubble;
    int color = IsColor(bubbles[bubble].ID) ? bubbles[bubble].ID : GetRandomColor();
    if (color <= 0)
        return NO_BUBBLE;
    PlaceBooster(bubble, eventBubbleId + 100 * color);
    return bubble;
}

void BubbleBoard::ReplaceBubbles(int fromId, int toId) {
    for (BubbleRef bubble : _bubbleList)
        if (bubbles[bubble].ID == fromId)
            SetBubbleColor(bubble, MapData::GetReplacedBubbleId(bubbles[bubble].originalId, toId));
}

} // namespace orbrush
