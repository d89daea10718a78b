#include "game/ui/popup/buy_dialog.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/ui/popup/dialog_button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<ZibBuyDialogUI> ZIB_BUY_DIALOG_UI("ZibBuyDialogUI");

void ZibBuyDialogUI::Describe(Members& members) {
    IZibDialog::Describe(members);
    members.Add("titleText", &ZibBuyDialogUI::titleText).Required();
    members.Add("descriptionText", &ZibBuyDialogUI::descriptionText).Required();
    members.Add("bonusCoinTxt", &ZibBuyDialogUI::bonusCoinTxt).Required();
    members.Add("icon", &ZibBuyDialogUI::icon).Required();
    members.Add("buyButton", &ZibBuyDialogUI::buyButton).Required();
    members.Add("ribbon", &ZibBuyDialogUI::ribbon).Required();
    members.Operation("ClosePressed", &ZibBuyDialogUI::ClosePressed);
}

void ZibBuyDialogUI::Initialize(const Content& content) {
    GetObject().SetActive(true);
    otherwise = content.otherwise;
    if (content.icon)
        icon->sprite = content.icon;
    titleText->Set(content.title);
    descriptionText->Set(content.description);
    Offer(*buyButton, content.price);
    bonusCoinTxt->Set(content.bonusCoin);
    ribbon->SetActive(content.showRibbon);
    SetPivot(content.pivot);
    if (content.showRibbon && BaseManager::HasInstance()) {
        const Ref<BaseManager> sounds = BaseManager::Instance();
        sounds->CreatePlayAudioObject(sounds->sfxUI.coinSalePopUp, 1);
    }
    tweener->Show();
}

} // namespace orbrush
