#pragma once

#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class Text;

/// Passes its click on to another button.
class DuplicateButton : public ZibButtonInteractable {
public:
    Ref<ZibButtonInteractable> dupButton;
    bool addDelay = false;
    bool timeIndependent = false;
    float delayTime = 0.5f;

    void Fire();
    void OnClick() override;
    static void Describe(Members& members);
};

/// Holds a button back until it has something to do.
class ButtonEventBinder : public Component {
public:
    Ref<ZibButtonInteractable> button;

    void BindEvent(std::function<void()> onClick, float delay);
    void OnStarted() override;
    static void Describe(Members& members);

private:
    bool isBound = false;
};

/// Lets the back key press the button beside it, of whatever kind that is.
class EscapePresses final : public Component, public IEscape {
public:
    void Escaped() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

/// One of several tabs: wears one look while it is chosen and another while it is not.
class ButtonBgChanger final : public ZibButtonBase {
public:
    Ref<Image> m_Image;
    Ref<Text> m_text;
    Picture btnActiveSprite, btnInactiveSprite;
    MaterialRef<TextMaterial> orangeText, greenText;

    void ShowPressedUI(bool show);
    static void Describe(Members& members);
};

} // namespace orbrush
