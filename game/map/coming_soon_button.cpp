#include "game/map/coming_soon_button.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/tween.h"
#include "game/economy/unlock_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

namespace {

const ComponentName<ComingSoonButton> COMING_SOON("ComingSoonButton");

void ThrowPaper(Object& canvas) {
    constexpr int IN_FRONT = 300; // of all dialogs
    const Ref<Object> paper = App().templates.Make("effects/Confetti", &canvas);
    for (const Ref<Particles>& cannon : paper->GetAllBelow<Particles>()) {
        cannon->sortingLayer = "UI";
        cannon->order = IN_FRONT;
        cannon->realTime = true; // the map may stand still meanwhile
    }
}

} // namespace

void ComingSoonButton::OnClick() {
    if (UnlockManager::Instance()->MaxLevelUnlocked() < UnlockManager::LAST_LEVEL)
        return;
    ZibButtonInteractable::OnClick();
    ShowComingSoonDialog();
}

Ref<Object> ComingSoonButton::ShowComingSoonDialog() {
    constexpr float BEFORE_PAPER = 0.3f; // seconds, in which the dialog comes up
    const Ref<ZibDialogUI> dialog =
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_ALL_LEVELS_COMPLETED),
                                     .title = TextStrings::Get(rowIds::ID_THANKS),
                                     .showClose = true,
                                     .icon = App().pictures->Find("scenes/win"),
                                     .showEffect = TweenMe::Scale0to1,
                                     .showSnowFlake = true});
    if (!dialog)
        return nullptr;
    Tween(dialog)
        .After(BEFORE_PAPER, [dialog] { ThrowPaper(*dialog->GetObject().GetParent()); })
        .SetRealTime();
    return &dialog->GetObject();
}

} // namespace orbrush
