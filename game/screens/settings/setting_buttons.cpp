#include "game/screens/settings/setting_buttons.h"

#include "engine/draw/image.h"
#include "game/level/game_scene_controller.h"
#include "game/screens/settings/setting_toggle.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/input/quit_game.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {
namespace {
const ComponentName<SettingCloseButton> SETTING_CLOSE_BUTTON("SettingCloseButton");
const ComponentName<SettingExitButton> SETTING_EXIT_BUTTON("SettingExitButton");

SettingToggle& SettingsAround(const Component& button) {
    return *button.GetObject().GetAbove<SettingToggle>();
}
} // namespace

void SettingCloseButton::OnClick() {
    ZibEscapeButton::OnClick();
    if (GameSceneController::HasInstance())
        GameSceneController::Instance()->PauseGame(false);
    SettingsAround(*this).CloseThen([] {
        if (Constants::Levels::IsGame() && TutorialOverlay::Instance())
            TutorialOverlay::Instance()->AdjustTutorialScreen(true);
    });
}

void SettingExitButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_REQUIRED(m, SettingExitButton, buttonText, icon);
    ORBRUSH_MEMBERS(m, SettingExitButton, levelIcon, menuIcon, backIcon, backIconRTL);
}

void SettingExitButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    TextStrings::LanguageChanged.Add(this, &SettingExitButton::ShowLabel);
    ShowLabel();
}

void SettingExitButton::ShowLabel() {
    const bool isLevel = Constants::Levels::IsGame(),
               isBack = Constants::Levels::IsMap() || !SettingsAround(*this).IsMainPage();
    buttonText->Set(TextStrings::Get(isLevel  ? rowIds::ID_QUIT_LEVEL
                                     : isBack ? rowIds::ID_BACK
                                              : rowIds::ID_EXIT));
    icon->sprite = isLevel ? levelIcon : !isBack ? menuIcon : TextStrings::IsRTL() ? backIconRTL : backIcon;
}

void SettingExitButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (Constants::Levels::IsGame())
        GameSceneController::Instance()->QuitAndGoHome();
    else if (!SettingsAround(*this).IsMainPage())
        SettingsAround(*this).Show();
    else if (Constants::Levels::IsMap())
        ZibLoading::GoTo(Constants::Levels::MenuScene());
    else if (Constants::Levels::IsMenu())
        QuitGame::Ask();
}

} // namespace orbrush
