#include "game/spare/board/spare_board.h"

#include "engine/app/application.h"
#include "game/board/bubble_board.h"
#include "game/board/view/canon.h"
#include "game/progress/map_data.h"

#include <cmath>

namespace orbrush {
namespace {
struct LastColor {
    int id = -1;
};
} // namespace

int SpareBoard::GetBubbleFromBottom(BubbleBoard& board, int invalidId, int loadedId, int waitingId) {
    int& last = App().Service<LastColor>().id;
    const std::vector<BubbleRef>& bubbles = board.getBubbleList();
    for (size_t i = bubbles.size(); i-- > 1;) {
        const int id = board.Get(bubbles[i]).ID;
        if (IsColor(id) && id != invalidId && id != loadedId && id != waitingId && id != last)
            return last = id;
    }
    return last = last == -1 ? board.GetRandomColor() : last;
}

void SpareBoard::ReplaceBubbles(BubbleBoard& board, int fromId, int toId) {
    for (const BubbleRef bubble : board.getBubbleList())
        if (board.Get(bubble).ID == fromId)
            board.SetBubbleColor(bubble, MapData::GetReplacedBubbleId(board.Get(bubble).originalId, toId));
}

void SpareBoard::RotateCanon(Canon& barrel, Vec2 pos, bool ifDownTouch) {
    const Vec2 from = barrel.GetObject().Position().XY();
    const float angle = std::atan2(pos.y - from.y, (ifDownTouch ? -pos.x : pos.x) - from.x) / DEGREES;
    barrel.RotateCanon(Clamp(angle, Canon::MIN_ANGLE, Canon::MAX_ANGLE));
}

} // namespace orbrush
