#include "game/gifts/play_gift_panel.h"

#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/play_gift_manager.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {

static const ComponentName<ZibDialoguePopupNew> ZIB_DIALOGUE_POPUP_NEW("ZibDialoguePopupNew");

void ZibDialoguePopupNew::Describe(Members& members) {
    ZibUpdater::Describe(members);
    ORBRUSH_MEMBERS(members, ZibDialoguePopupNew, timerText, showTimer);
    members.Operation("OnCloseButtonClick", &ZibDialoguePopupNew::OnCloseButtonClick);
}

void ZibDialoguePopupNew::OnCreated() {
    tweener = GetObject().Get<PlaneTweener>();
}

void ZibDialoguePopupNew::ZibUpdate() {
    const Ref<PlayGiftManager> gift = PlayGiftManager::Instance();
    if (gift->IsAvailable())
        OnCloseButtonClick();
    else if (showTimer && timerText)
        timerText->SetText(gift->GetRemainingTimeString());
}

void ZibDialoguePopupNew::OnCloseButtonClick() {
    tweener->CloseDisable();
}

} // namespace orbrush
