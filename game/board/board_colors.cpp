// Which colour the cannon gets next.

#include "game/board/bubble_board.h"

#include <algorithm>

namespace orbrush {

/// Never a fourth equal colour in a row while the board has another one; 0 or -1 when it has none.
int BubbleBoard::GetNextCannonBubble(bool isReshuffle) {
    int color = GetNextCannonBubbleInternal(isReshuffle);
    const auto& given = CannonBubbleOrderSaverList;
    int run = 0;
    while (run < int(given.size()) && run < 11 && given[given.size() - 1 - run] == color)
        ++run;
    if (run >= REPEAT_TRESHOLD && CheckValidBallExists(color)) {
        int repeated = color;
        while (color == repeated)
            color = GetRandomColor();
    }
    CannonBubbleOrderSaverList.push_back(color);
    return color;
}

int BubbleBoard::GetNextCannonBubbleInternal(bool isReshuffle) {
    if (_bubbleList.empty())
        return 0;
    if (CanHelpPlayer(isReshuffle)) {
        int color = GetMissHelperBubble(18);
        if (IsColor(color) && HelpedTurns < MAX_CONSECUTIVE_HELPS) {
            ++HelpedTurns;
            return color;
        }
        HelpedTurns = 0;
    }
    return GetBubbleFromVisibleRows();
}

/// Counts the requests at which the board was not smaller than ever before.
bool BubbleBoard::CanHelpPlayer(bool isReshuffle) {
    int count = int(_bubbleList.size());
    if (count < minBubbleCount) {
        minBubbleCount = count;
        missThrowCount = 0;
        return false;
    }
    if (!isReshuffle)
        ++missThrowCount;
    return CAN_HELP_PLAYER && missThrowCount > MATCHLESS_THRESHOLD;
}

/// A colour of the newest bubbles; the eight newest count double.
int BubbleBoard::GetMissHelperBubble(int bubblesConsidered) {
    int weights[8] = {}, total = 0;
    int count = std::min(bubblesConsidered, int(_bubbleList.size()));
    for (int i = 0; i < count; ++i) {
        int id = bubbles[_bubbleList[_bubbleList.size() - 1 - i]].ID;
        if (!IsColor(id))
            continue;
        int weight = i < 8 ? 2 : 1;
        weights[id] += weight;
        total += weight;
    }
    if (total == 0)
        return -1;
    int drawn = random.Range(0, total), color = 1;
    while (drawn >= weights[color])
        drawn -= weights[color++];
    return color;
}

int BubbleBoard::GetBubbleFromVisibleRows() {
    int visible = 0;
    for (int row = lowestBubbleY; row < lowestBubbleY + VISIBLE_ROWS && row <= 0; ++row)
        visible += rowCounts[-row];
    int color = GetMissHelperBubble(visible);
    return color > 0 ? color : GetRandomColor(); // the rows in view may hold no colour at all
}

int BubbleBoard::GetRandomColor() {
    if (!CheckValidBallExists(0))
        return -1;
    while (true)
        if (int id = bubbles[_bubbleList[random.Range(0, int(_bubbleList.size()))]].ID; IsColor(id))
            return id;
}

bool BubbleBoard::CheckValidBallExists(int excludeColor) const {
    for (int color = 1; color <= 7; ++color)
        if (color != excludeColor && idCounts[color] > 0)
            return true;
    return false;
}

/// The colour of the newest bubble whose group could pop; -1 when there is none.
int BubbleBoard::NearestComboColor(int invalidColor) {
    int color = -1;
    setsDieDelay = false;
    for (int i = int(_bubbleList.size()) - 1; i >= 1 && color < 0; --i) {
        BubbleRef bubble = _bubbleList[i];
        if (!IsColor(bubbles[bubble].ID) || bubbles[bubble].ID == invalidColor)
            continue;
        StartGroup(bubble);
        GetConnectedBubble(bubble);
        if (_connectedList.size() >= LEAST_GROUP)
            color = bubbles[bubble].ID;
    }
    setsDieDelay = true;
    return color;
}

} // namespace orbrush
