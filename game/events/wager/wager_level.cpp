#include "game/events/wager/wager_level.h"

#include "game/events/wager/wager_event_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

std::string WagerLevel::Title(int) const {
    return TextStrings::Get(rowIds::ID_WAGER_LEVEL);
}

std::string WagerLevel::LossWarning() const {
    return TextStrings::Get(WagerEventManager::Instance()->IsLastAttempt() ? rowIds::ID_WAGER_QUIT_INFO_LAST
                                                                           : rowIds::ID_WAGER_QUIT_INFO);
}

void WagerLevel::Settle(LevelEnd end) const {
    if (end == LevelEnd::Won)
        WagerEventManager::Instance()->MarkLevelComplete();
    else
        WagerEventManager::Instance()->MarkLevelLost();
}

} // namespace orbrush
