#include "game/ui/popup/dialog.h"

#include "game/core/log.h"
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {
namespace {

const ComponentName<ZibDialog> ZIB_DIALOG("ZibDialog");

/// A copy of a dialog below the owner; null, logged, when there is no template.
template <class Dialog> Ref<Dialog> Copy(Object& owner, const ObjectTemplate& source) {
    const Ref<Object> copy = source.Copy(&owner);
    if (!copy)
        ZibLog::Error("A dialog can't be opened: it has no template.");
    return copy ? copy->Get<Dialog>() : nullptr;
}

/// Filled and on its way in.
template <class Dialog>
Ref<Dialog> Open(Object& owner, const ObjectTemplate& source, const typename Dialog::Content& content,
                 const std::string& text) {
    const Ref<Dialog> dialog = Copy<Dialog>(owner, source);
    if (!dialog)
        return nullptr;
    dialog->Initialize(content);
    dialog->SubscribeClosed([text](const std::string& label) { ZibDialog::Closed(text, label); });
    return dialog;
}

} // namespace

Ref<ZibDialogUI> ZibDialog::Show(const ZibDialogUI::Content& content) {
    return Open<ZibDialogUI>(GetObject(), PopUpAssetLoader::GetDialogUIPopUp(), content, content.text);
}

Ref<ZibExitDialogUI> ZibDialog::ShowExitDialog(const ZibExitDialogUI::Content& content) {
    return Open<ZibExitDialogUI>(GetObject(), PopUpAssetLoader::GetExitDialogPopUp(), content, content.text);
}

Ref<ZibBuyDialogUI> ZibDialog::ShowBuy(const ZibBuyDialogUI::Content& content) {
    return Open<ZibBuyDialogUI>(GetObject(), PopUpAssetLoader::GetBuyDialogUIPopUp(), content,
                                content.description);
}

Ref<ZibPackDialogUI> ZibDialog::ShowBuyPack(const ZibPackDialogUI::Content& content) {
    const Ref<ZibPackDialogUI> dialog =
        Copy<ZibPackDialogUI>(GetObject(), PopUpAssetLoader::GetWelcomePackPopup("ZibDialogPackUIPopUp"));
    if (dialog)
        dialog->InitializeBoost(content);
    return dialog;
}

} // namespace orbrush
