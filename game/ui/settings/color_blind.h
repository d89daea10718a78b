#pragma once

#include "engine/draw/material.h"
#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <string>
#include <vector>

namespace orbrush {

class CustomToggle;
class PlaneTweener;
class Text;

/// Recolours all that the main camera shows, for players who see colours otherwise. The mode is the setting
/// colorBlindMode: 0 for none, up to 8.
class ColorBlindController : public ZibSingletonSafe<ColorBlindController> {
public:
    bool useMainCamera = true;
    std::vector<MaterialRef<Material>> lookupTextures; // by mode; the first is never used
    Signal<> _OnColorModeChange;

    /// To be called when the setting has changed.
    void OnColorblindModeChange();

    void Init() override;
    static void Describe(Members& members);

private:
    void OnSceneLoaded(Scene&, bool) { OnColorblindModeChange(); }
};

/// Opens the choice of colour-blind modes, and tells whether one is on.
class ColorBlindButton final : public ZibButtonInteractable {
public:
    Ref<Object> activeObj, inActiveObj;

    void OnClick() override;
    void Check();
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);
};

/// The pop-up of the colour-blind modes: one card for each, of which one is seen; the arrows slide to the
/// next.
class ColorBlindUIContent final : public Component {
public:
    std::vector<Ref<CustomToggle>> toggles;
    Vec2 showPos, hidePosLeft, hidePosRight;
    float moveDuration = 0.3f;
    Ref<Text> infoText, loadingText, nameText;

    void Show();
    void Close();
    /// Slides to the mode before (-1) or behind (1) the present one.
    void ChangeEffect(int dir);
    void OnToggleUpdate();
    static std::string ColorBlindName();
    static std::string ExtraInfo();

    static void Describe(Members& members);

private:
    void ShowTexts();
    void SetMode(int mode);

    Ref<PlaneTweener> tweenMe;
    std::string prevColorBlindMode; // the name of the one that was on at first
    bool isUpdaingSetting = false;
};

/// Shows the pop-up of the colour-blind modes, which is made when it is first asked for.
class ColorBlindUI : public ZibSingletonSafe<ColorBlindUI> {
public:
    static constexpr const char* resourceName = "ColorBlindUIContent[OFF]";

    void Show();
    Ref<ColorBlindUIContent> Content() const { return content; }
    static void Describe(Members& members) { Component::Describe(members); }

private:
    Ref<ColorBlindUIContent> content;
};

} // namespace orbrush
