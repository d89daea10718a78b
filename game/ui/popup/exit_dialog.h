#pragma once

#include "engine/draw/picture.h"
#include "engine/object/notice.h"
#include "game/core/extensions.h"
#include "game/ui/popup/dialog_panel.h"
#include "game/ui/popup/tween_me.h"

#include <string>

namespace orbrush {

class Image;
class ZibDialogButton;
class ZibText;

/// To join: the levels, with a warning for who leaves one.
/// Asks whether to leave a level, and shows what would be lost.
class ZibExitDialogUI : public IZibDialog {
public:
    struct Content {
        std::string text, title;
        DialogAnswer button1Text, button2Text;
        bool showClose = false;
        TweenMe::ShowEffect showEffect = TweenMe::Scale0to1;
        ZibPivot pivot = ZibPivot::None;
        std::function<void()> otherwise = nullptr; // after the cross, and answers that do nothing
    };
    /// What closes it when the player has left already.
    static constexpr const char* SCENE_CHANGED = "Scene changed, hence closing popup";

    Ref<ZibText> descriptionTxt, titleTxt;
    Ref<DisableZibEscape> disableEscape;
    Ref<ZibDialogButton> button1, button2;
    Ref<Object> btnClose;
    Ref<Image> atStake; // the first thing that would be lost, above whoever leaves

    /// Raised whenever such a dialog opens: who knows of something that would be lost adds a warning.
    static constexpr Notice<ZibExitDialogUI&> Opened;
    void Warn(const Picture& picture, const std::string& text);

    void Initialize(const Content& content);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void OnSceneChanged(Scene&) { ButtonClicked(SCENE_CHANGED); }
};

} // namespace orbrush
