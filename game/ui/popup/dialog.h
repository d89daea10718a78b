#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/ui/popup/buy_dialog.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/popup/message_dialog.h"
#include "game/ui/popup/pack_dialog.h"

namespace orbrush {

/// Opens the game's dialogs, each a new one on top of the others:
///
///     ZibDialog::Instance()->Show({.text = "Really?",
///                                  .title = "Restart",
///                                  .buttonsText = {{"Yes", [this] { Restart(); }}, "No"}});
///
/// All answer with nothing, and log, when their template is missing.
class ZibDialog : public ZibSingletonSafe<ZibDialog> {
public:
    Ref<ZibDialogUI> Show(const ZibDialogUI::Content& content);
    Ref<ZibExitDialogUI> ShowExitDialog(const ZibExitDialogUI::Content& content);
    Ref<ZibBuyDialogUI> ShowBuy(const ZibBuyDialogUI::Content& content);
    Ref<ZibPackDialogUI> ShowBuyPack(const ZibPackDialogUI::Content& content);

    /// Raised at every answer, with the dialog's text and the label of the button.
    static constexpr Notice<const std::string&, const std::string&> Closed;
};

} // namespace orbrush
