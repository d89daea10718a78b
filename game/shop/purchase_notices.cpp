#include "game/shop/purchase_notices.h"

#include "engine/draw/pictures.h"
#include "game/economy/sprite_loader.h"
#include "game/shop/store_sheet.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"

#include <utility>

namespace orbrush {

void PurchaseNotices::Init() {
    BillingManager::Notices.Add(this, &PurchaseNotices::Tell);
    App().Service<AppStore>().SheetChanged.Add(this, &PurchaseNotices::ShowSheet);
}

void PurchaseNotices::ShowSheet() {
    if (!sheet) {
        sheet = App().templates.Make("shop/StoreSheet")->Get<StoreSheet>();
        sheet->GetObject().KeepAcrossScenes();
    }
    sheet->Refresh();
}

void PurchaseNotices::Tell(BillingManager::State notice) {
    using enum BillingManager::State;
    if (notice == Waiting || notice == NotWaiting) {
        if (ZibLoading::HasInstance())
            notice == Waiting ? ZibLoading::Instance()->Show() : ZibLoading::Instance()->Hide();
    } else if (notice == Failed) {
        TellOfFailure();
    } else if (notice == NoNetwork) {
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_PURCHASE_FAILED_DESC) + "\n\n" +
                                             TextStrings::Get(rowIds::ID_NO_INTERNET),
                                     .title = TextStrings::Get(rowIds::ID_PURCHASE_FAILED),
                                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)},
                                     .showClose = true,
                                     .icon = SpriteLoader::Instance()->others.noInternet});
    } else if (notice == Pending) {
        ZibDialog::Instance()->Show({.text = TextStrings::Get(rowIds::ID_PURCHASE_PENDING_DESC),
                                     .title = TextStrings::Get(rowIds::ID_PURCHASE_PENDING),
                                     .buttonsText = {TextStrings::Get(rowIds::ID_OK)},
                                     .showClose = true,
                                     .icon = App().pictures->Find("scenes/payment_pending")});
    } else if (ZibToast::HasInstance()) {
        constexpr float SHORT = 1; // seconds
        notice == StillPending
            ? ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_PURCHASE_PENDING))
            : ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TOAST_ALREADY_ADDED), SHORT);
    }
}

/// Once, however many failures arrive.
void PurchaseNotices::TellOfFailure() {
    if (PopupCanvas::HasInstance() && !std::exchange(isFailureShown, true))
        PopupCanvas::Instance()->ShowPurchaseFailPopup([this] { isFailureShown = false; });
}

} // namespace orbrush
