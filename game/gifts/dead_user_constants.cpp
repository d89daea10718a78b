#include "game/gifts/dead_user_constants.h"

#include "game/economy/reason_label.h"

namespace orbrush {

std::vector<GiftReward> DeadUserConstants::GetDeadUserGifts(int inactiveDays) {
    const auto gift = [](GiftType type, int quantity) {
        return GiftReward(type, quantity, ReasonLabel::DeadUserGift);
    };
    if (inactiveDays >= LevelThreeInactiveDays)
        return {gift(GiftType::BOMB, 2), gift(GiftType::COLORFUL, 2)};
    if (inactiveDays >= LevelTwoInactiveDays)
        return {gift(GiftType::BOMB, 1), gift(GiftType::COLORFUL, 1)};
    if (inactiveDays >= LevelOneInactiveDays)
        return {gift(GiftType::COLORFUL, 1)};
    return {gift(GiftType::GEMS, 10)};
}

} // namespace orbrush
