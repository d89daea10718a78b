#pragma once

#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

#include <string>

namespace orbrush {

class Image;
class Text;

/// Wears one look while it is chosen and another while it is not.
class ButtonBgChanger : public ZibButtonBase {
public:
    Ref<Image> m_Image;
    Ref<Text> m_text;
    Picture btnActiveSprite, btnInactiveSprite;
    MaterialRef<TextMaterial> orangeText, greenText;

    void ShowPressedUI(bool show);
    void IsInteractable(bool interact);
    static void Describe(Members& members);
};

/// Leads to a page of the web.
class URL_Button : public Component {
public:
    std::string m_URL;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Open();
};

/// Marks the button that buys one more.
class PlusOneButton : public Component {};

} // namespace orbrush
