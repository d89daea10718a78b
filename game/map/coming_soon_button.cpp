#include "game/map/coming_soon_button.h"

#include "game/economy/unlock_manager.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

static const ComponentName<ComingSoonButton> COMING_SOON("ComingSoonButton");

void ComingSoonButton::OnClick() {
    if (UnlockManager::Instance()->MaxLevelUnlocked() < UnlockManager::LAST_LEVEL)
        return;
    ZibButtonInteractable::OnClick();
    ShowComingSoonDialog();
}

void ComingSoonButton::ShowComingSoonDialog() {
    ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_ALL_LEVELS_COMPLETED),
                                 .title = TextStrings::Get(rowIds::ID_THANK_YOU) + "!",
                                 .showClose = true,
                                 .showEffect = TweenMe::Scale0to1,
                                 .showSnowFlake = true});
}

} // namespace orbrush
