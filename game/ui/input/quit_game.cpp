#include "game/ui/input/quit_game.h"

#include "engine/object/component_type.h"
#include "game/core/library_setting.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/services/config/config_downloader.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {

const ComponentName<QuitGame> QUIT_GAME("QuitGame");

std::string DevPage() {
    if (ZibLibSetting::IsAmazon())
        return Addresses::Get().makersPage;
    const std::string configured =
        ConfigDownloader::HasInstance() ? ConfigDownloader::Instance()->config().setting.GoogleDevUrl : "";
    return configured.empty() ? Addresses::Get().otherGames : configured;
}

} // namespace

void QuitGame::Describe(Members& members) {
    Component::Describe(members);
    members.Operation("Close", &QuitGame::Close);
    members.Operation("OpenDevPage", &QuitGame::OpenDevPage);
}

void QuitGame::OnDisabled() {
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

void QuitGame::Ask() {
    const auto quit = [] {
        ZibLog::Info("Quitting Application");
        App().Quit();
    };
    const std::string yes = TextStrings::Get(rowIds::ID_YES);
    const Ref<ZibExitDialogUI> dialog =
        ZibDialog::Instance()->ShowExitDialog({.text = TextStrings::Get(rowIds::ID_EXIT_DIALOG),
                                               .title = Communicator::GAME_NAME,
                                               .button1Text = {yes, quit},
                                               .button2Text = TextStrings::Get(rowIds::ID_NO),
                                               .showClose = true});
    if (dialog)
        dialog->SubscribeClosed([yes](const std::string& label) {
            if (label != yes)
                ZibLog::Info("Quit Game: Closed with button Text = " + label);
        });
}

void QuitGame::OpenDevPage() {
    App().Service<Browser>().Open(DevPage());
}

} // namespace orbrush
