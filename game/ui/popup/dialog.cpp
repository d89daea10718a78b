#include "game/ui/popup/dialog.h"

#include "game/core/log.h"
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {
namespace {

const ComponentName<ZibDialog> NAME("ZibDialog");

struct Notices {
    Signal<const std::string&, const std::string&> closed;
};

/// Below the owner, filled and on its way in.
template <class Dialog>
Ref<Dialog> Open(Object& owner, const ObjectTemplate& source, const typename Dialog::Content& content,
                 const std::string& text) {
    const Ref<Object> copy = source.Copy(&owner);
    if (!copy) {
        ZibLog::Error("The dialog \"" + text + "\" can't be opened: it has no template.");
        return nullptr;
    }
    const Ref<Dialog> dialog = copy->Get<Dialog>();
    dialog->Initialize(content);
    dialog->SubscribeClosed([text](const std::string& label) { ZibDialog::Closed()(text, label); });
    return dialog;
}

} // namespace

Signal<const std::string&, const std::string&>& ZibDialog::Closed() { return App().Service<Notices>().closed; }

Ref<ZibDialogUI> ZibDialog::Show(const ZibDialogUI::Content& content) {
    return Open<ZibDialogUI>(GetObject(), PopUpAssetLoader::GetDialogUIPopUp(), content, content.text);
}

Ref<ZibExitDialogUI> ZibDialog::ShowExitDialog(const ZibExitDialogUI::Content& content) {
    return Open<ZibExitDialogUI>(GetObject(), PopUpAssetLoader::GetExitDialogPopUp(), content, content.text);
}

Ref<ZibBuyDialogUI> ZibDialog::ShowBuy(const ZibBuyDialogUI::Content& content) {
    return Open<ZibBuyDialogUI>(GetObject(), PopUpAssetLoader::GetBuyDialogUIPopUp(), content, content.description);
}

} // namespace orbrush
