#include "game/events/wager/wager_event_manager.h"

#include "game/ui/text/text_strings.h"

namespace orbrush {

std::string WagerLevel::Title(int) const {
    return TextStrings::Get(rowIds::ID_WAGER_LEVEL);
}

void WagerLevel::Settle(bool won) const {
    WagerEventManager::Instance()->LevelEnded(won);
}

} // namespace orbrush
