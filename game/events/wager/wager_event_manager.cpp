#include "game/events/wager/wager_event_manager.h"

#include "game/text/row_ids.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

std::string WagerLevel::Title(int) const {
    return TextStrings::Get(rowIds::ID_WAGER_LEVEL);
}

rowIds WagerLevel::LossWarning() const {
    return rowIds::ID_WAGER_QUIT_INFO;
}

void WagerLevel::Settle(LevelEnd end) const {
    WagerEventManager::Instance()->LevelEnded(end == LevelEnd::Won);
}

void WagerEventManager::Init() {
    LevelKind::Join(std::make_unique<WagerLevel>());
    ZibExitDialogUI::Opened().Add(this, [](ZibExitDialogUI& dialog) {
        if (IsWagerLevel())
            ZibExitDialogUI::Show(dialog.WagerWarning, true);
    });
}

} // namespace orbrush
