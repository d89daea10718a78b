#pragma once

#include "engine/object/object.h"
#include "game/ui/popup/popup_canvas.h"

namespace orbrush {

class CustomToggle;
class DisableTouchScroller;
class RowText;
class ZibExitDialogUI;

/// The settings: one pop-up with two pages, of which each scene shows what makes sense there. A level stands
/// still while it is open. What isn't in the template isn't offered.
class SettingToggle final : public SharedPopup {
public:
    Ref<CustomToggle> MusicToggle, SoundToggle, NotificationToggle;
    // --- The main page
    Ref<Object> toggles;                            // music and sound
    Ref<Object> helpButton, settingBtn, ExitButton; // settingBtn leads to the other page
    Ref<Object> ContactUs;                          // writes to the makers
    Ref<Object> faceBook;                           // signs in to the social network, from the home screen
    // --- The other page
    Ref<Object> reminders; // which the player wants
    Ref<Object> LanguageButton, colorBlindModeBtn, ExitButtonAdditional;
    Ref<Object> RateButton;    // with the one that asks the makers to forget the player
    Ref<Object> aimSettingBtn; // in levels it is on the main page
    Ref<Object> videosBtn;     // for who may do without offers of videos
    Ref<Object> restartBtn;    // in levels of the map only
    Ref<DisableTouchScroller> disableTouchScroller;
    Ref<RowText> versionTxt;
    Signal<bool> pageShown; // whether it is the main one; for what others have put on it

    void Show(ZibPivot pivot = ZibPivot::None) override;
    void ShowAdditional();
    bool IsMainPage() const;
    void Close() override { CloseThen(nullptr); }
    void CloseThen(std::function<void()> onClose);
    void Disable() override;

    void SetMusicEnable(bool enable);
    void SetSoundEnable(bool enable);
    void SetNotificationEnable(bool enable);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ShowPage(bool isMainPage);
    void PauseLevel();
    void StepBackFor(ZibExitDialogUI& question);
    void FadeTo(float alpha);
};

} // namespace orbrush
