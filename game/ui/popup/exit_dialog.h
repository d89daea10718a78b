#pragma once

#include "engine/draw/picture.h"
#include "engine/object/notice.h"
#include "game/core/extensions.h"
#include "game/ui/popup/dialog_panel.h"
#include "game/ui/popup/tween_me.h"

#include <string>
#include <vector>

namespace orbrush {

class ZibDialogButton;
class ZibText;

/// To join: the levels, with a warning for who leaves one.
/// Asks whether to leave a level, and shows what would be lost.
class ZibExitDialogUI : public IZibDialog {
public:
    struct Content {
        std::string text, title, button1Text, button2Text;
        bool showClose = false;
        TweenMe::ShowEffect showEffect = TweenMe::Scale0to1;
        ZibPivot pivot = ZibPivot::None;
        bool ShowWagerWarning = false;
    };
    /// The answer when the player has left already.
    static constexpr const char* SCENE_CHANGED = "Scene changed, hence closing popup";

    Ref<ZibText> descriptionTxt, titleTxt;
    Ref<DisableZibEscape> disableEscape;
    Ref<ZibDialogButton> button1, button2;
    Ref<Object> btnClose;
    std::vector<Ref<Object>> iceRushContent, GoldPinWarning; // while crowns, or a pin, can be lost
    Ref<Object> WagerWarning, loveTalesObj;

    /// Raised whenever such a dialog opens: who knows of something that would be lost adds a warning.
    static constexpr Notice<ZibExitDialogUI&> Opened;
    void Warn(const Picture& picture, const std::string& text);
    /// For those warnings that stand in the template.
    static void Show(const Ref<Object>& warning, bool on);
    static void Show(const std::vector<Ref<Object>>& warnings, bool on);

    void Initialize(const Content& content);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void OnSceneChanged(Scene&) { ButtonClicked(SCENE_CHANGED); }
};

} // namespace orbrush
