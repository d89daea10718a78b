#include "game/events/love_tale/love_tale_level_kind.h"

#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/love_tale/love_tale_results.h"

namespace orbrush {

std::string LoveTaleLevelKind::Title(int) const {
    return LoveTaleHandler::Instance()->GetLevelString();
}

std::string LoveTaleLevelKind::LossWarning() const {
    return LoveTaleHandler::Instance()->GetLossWarning();
}

/// A kill costs nothing: the level is simply played again.
void LoveTaleLevelKind::Settle(LevelEnd end) const {
    if (end == LevelEnd::Won)
        LoveTaleHandler::Instance()->MarkLevelComplete();
    else if (end != LevelEnd::Killed)
        LoveTaleHandler::Instance()->ResetCurrentActiveStage();
}

bool LoveTaleLevelKind::ShowResult(bool won) const {
    LoveTaleResult::Open(won);
    return true;
}

} // namespace orbrush
