#include "game/screens/settings/setting_toggle.h"

#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/store/setting.h"
#include "game/core/version.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/played_level.h"
#include "game/reminders/local_notifications.h"
#include "game/services/constants.h"
#include "game/ui/input/toggles.h"
#include "game/ui/popup/exit_dialog.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"
#include "game/ui/text/row_text.h"
#include "game/ui/touch/touch_scroller.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {
namespace {
const ComponentName<SettingToggle> SETTING_TOGGLE("SettingToggle");
constexpr float TIME_FOR_TUTORIAL = 0.15f; // seconds, then its highlight steps back
constexpr float FADE_TIME = 0.15f;
} // namespace

void SettingToggle::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SettingToggle, MusicToggle, SoundToggle, NotificationToggle, reminders, toggles,
                     helpButton, settingBtn, ExitButton, ContactUs, faceBook, RateButton, LanguageButton,
                     colorBlindModeBtn, ExitButtonAdditional, aimSettingBtn, videosBtn, restartBtn,
                     disableTouchScroller, versionTxt);
    m.Operation("ShowAdditional", &SettingToggle::ShowAdditional);
    m.Operation("SetMusicEnable", &SettingToggle::SetMusicEnable);
    m.Operation("SetSoundEnable", &SettingToggle::SetSoundEnable);
    m.Operation("SetNotificationEnable", &SettingToggle::SetNotificationEnable);
}

void SettingToggle::Show(ZibPivot pivot) {
    if (!ZibExtensions::IsNone(pivot))
        GetObject().SetPivot(ZibExtensions::ToVector2(pivot));
    ShowPage(true);
    disableTouchScroller->SetEnabled(Constants::Levels::IsMap());
    if (!GetObject().IsActive()) // else only the page turns
        GetObject().Get<PlaneTweener>()->Show();
}

void SettingToggle::ShowAdditional() {
    ShowPage(false);
    const Ref<BaseManager> sounds = BaseManager::Instance();
    sounds->CreatePlayAudioObject(sounds->sfxUI.button, 0.3f);
}

bool SettingToggle::IsMainPage() const {
    return settingBtn->IsActive();
}

void SettingToggle::ShowPage(bool isMainPage) {
    const bool isLevel = Constants::Levels::IsGame();
    const std::pair<Ref<Object>, bool> parts[] = {
        {toggles, isMainPage},
        {helpButton, isMainPage && !isLevel},
        {settingBtn, isMainPage && !isLevel},
        {ContactUs, isMainPage && !isLevel},
        {faceBook, isMainPage && Constants::Levels::IsMenu()},
        {ExitButton, isMainPage},
        {reminders, !isMainPage && !isLevel},
        {LanguageButton, !isMainPage && !isLevel},
        {RateButton, !isMainPage && !isLevel},
        {colorBlindModeBtn, !isMainPage && !isLevel},
        {aimSettingBtn, isMainPage == isLevel},
        {videosBtn, !isMainPage && !isLevel},
        {restartBtn, isMainPage && isLevel && PlayedLevel::Now().Kind().IsOnTheWay()},
        {ExitButtonAdditional, !isMainPage},
    };
    for (auto& [part, isShown] : parts)
        part->SetActive(isShown);
    pageShown(isMainPage);
}

void SettingToggle::OnEnabled() {
    const ZibSetting::UserSetting& setting = ZibSetting::Instance()->userSetting;
    MusicToggle->SetToggle(setting.musicOn, false);
    SoundToggle->SetToggle(setting.soundOn, false);
    NotificationToggle->SetToggle(setting.notificationOn, false);
    versionTxt->append = std::string(" ") + APP_VERSION;
    versionTxt->Refresh();
    PauseLevel();
    GetObject().GetOrAdd<CanvasGroup>().alpha = 1;
    ZibExitDialogUI::Opened.Add(this, &SettingToggle::StepBackFor);
}

void SettingToggle::OnDisabled() {
    ZibExitDialogUI::Opened.Remove(this, &SettingToggle::StepBackFor);
}

/// The lower card of "Quit Level" lies right on this one, which would stick out.
void SettingToggle::StepBackFor(ZibExitDialogUI& question) {
    FadeTo(0);
    question.Closed.Add(this, [this](const std::string&) { FadeTo(1); });
}

void SettingToggle::FadeTo(float alpha) {
    CanvasGroup& group = GetObject().GetOrAdd<CanvasGroup>();
    Tween(this)
        .Value(group.alpha, alpha, FADE_TIME, [&group](float now) { group.alpha = now; })
        .SetRealTime();
}

void SettingToggle::PauseLevel() {
    if (!GameplayController::HasInstance() || GameplayController::Instance()->gamePaused)
        return;
    GameSceneController::Instance()->PauseGame(true);
    const auto adjust = [this] {
        if (IsActiveAndEnabled() && TutorialOverlay::Instance())
            TutorialOverlay::Instance()->AdjustTutorialScreen(false);
    };
    Tween(this).After(TIME_FOR_TUTORIAL, adjust).SetRealTime();
}

void SettingToggle::CloseThen(std::function<void()> onClose) {
    GetObject().Get<PlaneTweener>()->Close(std::move(onClose));
}

void SettingToggle::Disable() {
    if (GetObject().IsActive())
        FrostOverlay::Instance()->ReportClose(GetObject());
    GetObject().SetActive(false);
}

void SettingToggle::SetMusicEnable(bool enable) {
    ZibSetting::Instance()->userSetting.musicOn = enable;
    if (BgMusicManager::HasInstance())
        BgMusicManager::Instance()->MusicSettingChanged(enable);
}

void SettingToggle::SetSoundEnable(bool enable) {
    ZibSetting::Instance()->userSetting.soundOn = enable;
}

/// What waits is taken back, and comes anew when the player wants it again.
void SettingToggle::SetNotificationEnable(bool enable) {
    ZibSetting::Instance()->userSetting.notificationOn = enable;
    LocalNotifications::Instance()->Restart();
}

} // namespace orbrush
