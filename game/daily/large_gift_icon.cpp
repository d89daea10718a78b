/*
 * Picks the picture for a gift shown large: a booster's large picture, the large coin for gems,
 * and the gift's usual icon for the rest.
 */
#include "game/daily/large_gift_icon.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/level/boosters/booster_pictures.h"

namespace orbrush {

Picture LargeGiftIcon(GiftType type) {
    if (const std::optional<BoostType> boost = ZibGiftExtensions::ToBoost(type))
        return LargeBoosterPicture(*boost);
    return type == GiftType::GEMS ? App().pictures->Find("icons/coin_large") : GiftManager::GetGiftIcon(type);
}

} // namespace orbrush
