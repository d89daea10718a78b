#include "game/spare/economy/daily_login_gifts.h"

#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {
namespace {

constexpr int NEVER_LOCKED = 0;

struct GiftRow {
    int day;
    GiftType type;
    int quantity;
    int colorfulWhileLocked = NEVER_LOCKED;
};

using enum GiftType;
const std::vector<GiftRow> SETS[] = {{{1, GEMS, 10},
                                      {2, COLORFUL, 3},
                                      {3, THUNDER, 1, 2},
                                      {4, COLORFUL, 1},
                                      {5, BOMB, 3, 3},
                                      {6, FIREBALL, 3, 2},
                                      {7, BOMB, 5},
                                      {7, GEMS, 80}},
                                     {{1, GEMS, 10},
                                      {2, BOMB, 3},
                                      {3, THUNDER, 1, 1},
                                      {4, COLORFUL, 1},
                                      {5, BOMB, 3, 3},
                                      {6, FIREBALL, 3, 3},
                                      {7, BOMB, 5},
                                      {7, GEMS, 80}},
                                     {{1, GEMS, 10},
                                      {2, BOMB, 3},
                                      {3, THUNDER, 1, 1},
                                      {4, COLORFUL, 1},
                                      {5, BOMB, 3, 3},
                                      {6, FIREBALL, 2, 2},
                                      {7, BOMB, 4},
                                      {7, GEMS, 80}}};

} // namespace

std::vector<DailyLoginGifts> DailyLoginGifts::GetDailyLoginGifts(int setIndex) {
    std::vector<DailyLoginGifts> days(7);
    for (const GiftRow& row : SETS[setIndex == 1 || setIndex == 2 ? setIndex : 0]) {
        const bool isLocked = row.colorfulWhileLocked != NEVER_LOCKED &&
                              !UnlockManager::Instance()->IsUnlocked(*ZibGiftExtensions::ToBoost(row.type));
        days[size_t(row.day - 1)].AddGift(
            isLocked ? GiftReward(COLORFUL, row.colorfulWhileLocked, ReasonLabel::NonStopLoginBonus)
                     : GiftReward(row.type, row.quantity, ReasonLabel::NonStopLoginBonus));
    }
    return days;
}

} // namespace orbrush
