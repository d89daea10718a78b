#pragma once

#include "engine/draw/canvas.h"
#include "engine/motion/tween.h"
#include "game/core/singleton.h"
#include "game/core/updater.h"

#include <deque>
#include <string>

namespace orbrush {

class ZibText;

/// A line of text that comes and goes by itself, without stopping play. One at a time; others wait.
///
///     ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_NO_INTERNET));
class ZibToast : public ZibSingletonSafe<ZibToast>, public IUpdate {
public:
    static constexpr float APPEAR_TIME = 0.3f;
    static constexpr float SHOW_TIME = 4;

    struct ToastMessage {
        std::string message;
        float time; // seconds after it has faded in
    };

    Ref<ZibText> textUI;
    Ref<CanvasGroup> canvasGroup; // the panel, switched off while there is nothing to tell
    // Where it stands, so that it lies on no pop-up, button of the map, or bubble that is aimed at.
    Ref<Object> place, placeOnMap, placeInLevel, placeBelowPopUp, placeOnCard, placeInStore, placeOverSheet;
    Ref<Object> page;      // a pop-up that fills the screen, with its buttons at the foot
    Ref<Object> tallCard;  // likewise, but its title hangs where a page has room
    Ref<Object> sheet;     // comes from below and lies over everything, as a sign-in does
    Ref<Object> levelCard; // lies over the level like a pop-up, but is none: that of a won one
    Ref<Object> giftBar;   // comes up below a pop-up while boosters fly there

    /// An empty text is dropped, and one that the oldest waiting toast has already.
    void Show(const std::string& text, float time = SHOW_TIME);
    void ShowZib(const std::string& text, float time = SHOW_TIME) { Show(text, time); }
    /// Answers a press, which waits for no other toast: it takes the place of the one that is shown.
    void ShowAtOnce(const std::string& text, float time = SHOW_TIME);
    /// Ends it, or lets it never come.
    void TakeBack(const std::string& text);
    bool IsVisible() const { return isToasting; }

    void ZibUpdateTick() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void KeepOffPopUps();
    void Appear(const ToastMessage& toast);
    void ClearToast();
    void OnSceneLoaded(Scene&, bool) { ClearToast(); }

    std::deque<ToastMessage> pendingToast;
    bool isToasting = false;
    std::optional<int> updaterId;
    TweenHandle stage; // fading in, then standing
};

} // namespace orbrush
