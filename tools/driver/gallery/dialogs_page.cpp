/*
 * Opens the game's dialogs, popups and toasts with sample contents. Describe publishes the
 * operations by name; an operation hands texts and callbacks to a shared popup instance and
 * returns without waiting. An answer comes back later through a callback to Tell, which writes it
 * on the page. Most texts are looked up by row id.
 */
#include "tools/driver/gallery/dialogs_page.h"

#include "engine/draw/pictures.h"
#include "game/services/app_version_reader.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/confirmation_popup.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/update_ui.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<DialogsPage> DIALOGS_PAGE("DialogsPage");

std::string TextOf(rowIds id) {
    return TextStrings::Get(id);
}

} // namespace

void DialogsPage::Describe(Members& members) {
    Component::Describe(members);
    members.Add("answer", &DialogsPage::answer).Required();
    members.Operation("ShowMessage", &DialogsPage::ShowMessage);
    members.Operation("ShowQuestion", &DialogsPage::ShowQuestion);
    members.Operation("ShowChoice", &DialogsPage::ShowChoice);
    members.Operation("ShowHost", &DialogsPage::ShowHost);
    members.Operation("ShowExit", &DialogsPage::ShowExit);
    members.Operation("ShowBuy", &DialogsPage::ShowBuy);
    members.Operation("ShowConfirmation", &DialogsPage::ShowConfirmation);
    members.Operation("ShowUpdate", &DialogsPage::ShowUpdate);
    members.Operation("ShowPile", &DialogsPage::ShowPile);
    members.Operation("ShowToasts", &DialogsPage::ShowToasts);
}

/// An answer that is told on the page.
DialogAnswer DialogsPage::Told(rowIds id) {
    // The text is looked up now for the button and again when the answer is given. The callback
    // keeps a plain pointer to the page, so the page must still exist by then.
    return {TextOf(id), [this, id] { Tell(TextOf(id)); }};
}

void DialogsPage::Tell(const std::string& label) {
    // The quotes keep an empty answer visible: Tell("") writes a bare pair of quotes.
    answer->Set("\"" + label + "\"");
}

void DialogsPage::ShowMessage() {
    // No callback is passed, so this dialog leaves the last answer on the page as it was.
    ZibDialog::Instance()->Show({.text = TextOf(rowIds::ID_ALL_LEVELS_COMPLETED),
                                 .title = TextOf(rowIds::ID_THANK_YOU) + "!",
                                 .showClose = true});
}

void DialogsPage::ShowQuestion() {
    ZibDialog::Instance()->Show({.text = TextOf(rowIds::ID_QUITTING_BONUS_WORLD),
                                 .title = TextOf(rowIds::ID_BONUS_WORLD_QUIT_TITLE),
                                 .buttonsText = {Told(rowIds::ID_YES), Told(rowIds::ID_NO)},
                                 .icon = App().pictures->Find("scenes/lose")});
}

void DialogsPage::ShowChoice() {
    ZibDialog::Instance()->Show(
        {.text = TextOf(rowIds::ID_UPDATE_DESC),
         .title = TextOf(rowIds::ID_UPDATE_AVAILABLE),
         .buttonsText = {Told(rowIds::ID_UPDATE_NOW), Told(rowIds::ID_LATER), Told(rowIds::ID_CLOSE)},
         .showEffect = TweenMe::FromRight});
}

void DialogsPage::ShowHost() {
    // The empty answer from otherwise replaces the old one, so it can be told from a press on the
    // button, which writes the button's label.
    ZibDialog::Instance()->Show({.text = TextOf(rowIds::ID_UPDATE_AVAILABLE_DESC),
                                 .title = TextOf(rowIds::ID_THANK_YOU),
                                 .buttonsText = {Told(rowIds::ID_OK)},
                                 .showClose = true,
                                 .hostAnimName = "Win",
                                 .buttonIcon = App().pictures->Find("icons/gift"),
                                 .otherwise = [this] { Tell(""); }});
}

void DialogsPage::ShowExit() {
    // ShowExitDialog hands back the dialog, and the warning about lost progress is added to it
    // afterwards with a picture and text of its own.
    const Ref<ZibExitDialogUI> dialog =
        ZibDialog::Instance()->ShowExitDialog({.text = TextOf(rowIds::ID_LEVEL_QUIT_DESC),
                                               .title = TextOf(rowIds::ID_LEVEL_QUIT_TITLE),
                                               .button1Text = Told(rowIds::ID_YES),
                                               .button2Text = Told(rowIds::ID_NO),
                                               .showClose = true,
                                               .otherwise = [this] { Tell(""); }});
    dialog->Warn(App().pictures->Find("icons/coin_large"), TextOf(rowIds::ID_WAGER_LOSE_PROGRESS));
}

void DialogsPage::ShowBuy() {
    // The price is a label with its callback, like the answers elsewhere, but with fixed text
    // instead of a row id. The callback starts no purchase; it just writes the price on the page.
    ZibDialog::Instance()->ShowBuy({.icon = App().pictures->Find("coins/pile_5"),
                                    .title = TextOf(rowIds::ID_GOLD),
                                    .description = TextStrings::GetFmt(rowIds::ID_GET_GOLD, 1000),
                                    .price = {"$9.99", [this] { Tell("$9.99"); }},
                                    .bonusCoin = "134",
                                    .showRibbon = true,
                                    .otherwise = [this] { Tell(""); }});
}

void DialogsPage::ShowConfirmation() {
    const Ref<ConfirmationPopup> question = ConfirmationPopup::Instance();
    // Init takes row ids instead of texts, then the callbacks for accepting and declining. It
    // comes before Show so that the shared popup opens with this question.
    question->Init(
        rowIds::ID_INFO, rowIds::ID_EMAIL_LINK_INFO, [this] { Tell(TextOf(rowIds::ID_ACCEPT)); },
        [this] { Tell(TextOf(rowIds::ID_DECLINE)); });
    question->Show();
}

void DialogsPage::ShowUpdate() {
    // Raised by hand so that the popup has an update to tell of. Nothing on this page lowers the
    // flag again.
    AppVersionReader::Instance()->UpdateAvailable = true;
    UpdateUI::Instance()->Show();
}

void DialogsPage::ShowPile() {
    // The second dialog is asked for without waiting for an answer to the first, so both are
    // pending on the same instance.
    ShowMessage();
    ShowQuestion();
}

void DialogsPage::ShowToasts() {
    // Three requests follow each other without a pause, which shows how toasts behave when they
    // come together.
    for (rowIds id :
         {rowIds::ID_UPDATE_AVAILABLE_DESC, rowIds::ID_THANK_YOU, rowIds::ID_CANCEL_AIM_DESCRIPTION})
        ZibToast::Instance()->Show(TextOf(id), 1.5f);
}

} // namespace orbrush
