// Boosters and event items that take the place of bubbles on the board.

#include "game/board/bubble_board.h"

#include <algorithm>

namespace orbrush {
namespace {

/// Contents of value, and specials that are better left alone. What hangs on a stone would float without it.
bool CanBeReplaced(const Bubble& b) {
    using Content = BubbleSpecialIds;
    using Kind = BubbleIds;
    constexpr int CONTENTS[] = {Content::RESCUE_BIRD, Content::PLUS_ONE_BUBBLE, Content::MINUS_ONE_BUBBLE,
                                Content::KEY,         Content::ChainBubble,     Content::CHANGING};
    constexpr int KINDS[] = {Kind::THUNDER,   Kind::STONE,   Kind::BOMB,         Kind::COLORBOMB,
                             Kind::SUPERBOMB, Kind::BIGBOMB, Kind::BUMPER_BUBBLE};
    const bool isDouble = b.special >= Content::DoubleBubble1 && b.special < Content::DoubleBubble6;
    return !isDouble && !IsEventItem(b.special) && std::ranges::count(CONTENTS, b.special) == 0 &&
           std::ranges::count(KINDS, b.ID) == 0;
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
    PlaceBooster(bubble, ColoredId(color, eventBubbleId));
    return bubble;
}

} // namespace orbrush
