#include "game/map/coming_soon_button.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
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
    constexpr Vec2 PICTURE_SIZE{480, 280};
    const Ref<ZibDialogUI> dialog =
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_ALL_LEVELS_COMPLETED),
                                     .title = TextStrings::Get(rowIds::ID_THANK_YOU) + "!",
                                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)},
                                     .showClose = true,
                                     .icon = App().pictures->Find("scenes/win"),
                                     .showEffect = TweenMe::Scale0to1,
                                     .showSnowFlake = true});
    if (!dialog)
        return;
    dialog->icon->GetObject().SetSize(PICTURE_SIZE);
    App().templates.Make("effects/Confetti", &dialog->GetObject());
}

} // namespace orbrush
