#include "game/spare/economy/built_in_login_gifts.h"

#include "game/economy/unlock_manager.h"

namespace orbrush {
namespace {

struct Day {
    GiftType type;
    int quantity;
    int rainbows = 0; // in its place, while the booster is locked; 0 when it comes anyway
};
constexpr int LAST_COINS = 80; // beside the boosters of the seventh day

constexpr Day WEEKS[][7] = {
    {{GiftType::GEMS, 10},
     {GiftType::COLORFUL, 3},
     {GiftType::THUNDER, 1, 2},
     {GiftType::COLORFUL, 1},
     {GiftType::BOMB, 3, 3},
     {GiftType::FIREBALL, 3, 2},
     {GiftType::BOMB, 5}},
    {{GiftType::GEMS, 10},
     {GiftType::BOMB, 3},
     {GiftType::THUNDER, 1, 1},
     {GiftType::COLORFUL, 1},
     {GiftType::BOMB, 3, 3},
     {GiftType::FIREBALL, 3, 3},
     {GiftType::BOMB, 5}},
    {{GiftType::GEMS, 10},
     {GiftType::BOMB, 3},
     {GiftType::THUNDER, 1, 1},
     {GiftType::COLORFUL, 1},
     {GiftType::BOMB, 3, 3},
     {GiftType::FIREBALL, 2, 2},
     {GiftType::BOMB, 4}},
};

} // namespace

std::vector<BuiltInLoginGifts::DailyLoginGifts> BuiltInLoginGifts::GetDailyLoginGifts(int setIndex) {
    std::vector<DailyLoginGifts> days;
    for (const Day& day : WEEKS[setIndex == 1 || setIndex == 2 ? setIndex : 0]) {
        const bool isLocked =
            day.rainbows > 0 && !UnlockManager::Instance()->IsUnlocked(*ZibGiftExtensions::ToBoost(day.type));
        days.push_back({isLocked
                            ? GiftReward(GiftType::COLORFUL, day.rainbows, ReasonLabel::NonStopLoginBonus)
                            : GiftReward(day.type, day.quantity, ReasonLabel::NonStopLoginBonus)});
    }
    days.back().emplace_back(GiftType::GEMS, LAST_COINS, ReasonLabel::NonStopLoginBonus);
    return days;
}

} // namespace orbrush
