#pragma once

#include "engine/draw/picture.h"
#include "game/core/extensions.h"
#include "game/ui/popup/dialog_panel.h"
#include "game/ui/popup/tween_me.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class Skeleton;
class ZibDialogButton;
class ZibText;

/// A message, or a question with any number of answers.
class ZibDialogUI : public IZibDialog {
public:
    struct Content {
        std::string text, title;
        std::vector<DialogAnswer> buttonsText; // a button each; empty ones are left out
        bool isFirstRisky = false;             // it is red then, and the others invite
        bool showClose = false;                // without a cross the back key has no effect either
        Picture icon;
        TweenMe::ShowEffect showEffect = TweenMe::Scale0to1;
        ZibPivot pivot = ZibPivot::None;
        std::string hostAnimName;  // what the host does who stands by; none: there is no host
        bool showSnowFlake = true; // dims what is behind
        bool treasureTut = false;  // makes room for what the treasure shows above it
        Picture buttonIcon;
        std::function<void()> otherwise = nullptr; // after the cross, and answers that do nothing
    };

    // Of the answer that invites, and of those beside it.
    Ref<ZibDialogButton> buttonTemplate, otherButtonTemplate, riskyButtonTemplate;
    Ref<ZibText> titleTxt, descriptionTxt;
    Ref<Object> closeButton;
    Ref<Object> buttonParent, longButtonParent; // for up to two answers, and for more
    Ref<Image> icon;
    Ref<DisableZibEscape> disableEscape;
    Ref<Object> popUp; // the card, without what surrounds it
    Ref<Skeleton> hostSpine;

    void Initialize(const Content& content);

    static void Describe(Members& members);

private:
    void AddButtons(const Content& content);
    void ShowHost(const std::string& animation);
};

} // namespace orbrush
