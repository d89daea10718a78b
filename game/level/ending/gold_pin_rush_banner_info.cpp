#include "game/level/ending/gold_pin_rush_banner_info.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "game/economy/unlock_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {

Picture GoldPinRushBannerInfo::Shield(int streak) {
    const int shield = std::clamp(streak, 0, GoldPinRushHandler::GOLD_RUSH_MAX_STREAK) + 1;
    return App().pictures->Find("stakes/shield_" + std::to_string(shield));
}

std::string GoldPinRushBannerInfo::GetName(int streak) {
    return TextStrings::Get(streak == 2   ? rowIds::ID_GOLD_RUSH_GOLD
                            : streak == 1 ? rowIds::ID_GOLD_RUSH_SILVER
                                          : rowIds::ID_GOLD_RUSH_BRONZE);
}

std::optional<int> GoldPinRushBannerInfo::StreakAtStake() {
    const int streak = GoldPinRushHandler::GetCurrentLevel();
    const bool isAtStake = streak >= 0 && GameplayController::Instance()->IsPlayingMaxUnlockedLevel() &&
                           UnlockManager::MaxLevelUnlocked() >= UnlockManager::GOLD_PIN_RUSH_UNLOCK_LEVEL;
    return isAtStake ? std::optional(streak) : std::nullopt;
}

} // namespace orbrush
