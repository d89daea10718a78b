#include "game/ui/settings/color_blind.h"

#include "engine/draw/camera.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/store/setting.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/input/toggles.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

const ComponentName<ColorBlindController> COLOR_BLIND_CONTROLLER("ColorBlindController");
const ComponentName<ColorBlindButton> COLOR_BLIND_BUTTON("ColorBlindButton");
const ComponentName<ColorBlindUIContent> COLOR_BLIND_UI_CONTENT("ColorBlindUIContent");
const ComponentName<ColorBlindUI> COLOR_BLIND_UI("ColorBlindUI");

constexpr rowIds NAMES[] = {
    rowIds::ID_NORMAL,        rowIds::ID_ACHROMATOMALY, rowIds::ID_ACHROMATOPSIA,
    rowIds::ID_DEUTERANOMALY, rowIds::ID_DEUTERANOPIA,  rowIds::ID_PROTANOMALY,
    rowIds::ID_PROTANOPIA,    rowIds::ID_TRITANOMALY,   rowIds::ID_TRITANOPIA,
};

int Mode() {
    return ZibSetting::HasUserSetting() ? ZibSetting::Instance()->userSetting.colorBlindMode : 0;
}

} // namespace

// --- The effect

void ColorBlindController::Describe(Members& m) {
    Component::Describe(m);
    m.Add("useMainCamera", &ColorBlindController::useMainCamera);
    m.Add("lookupTextures", &ColorBlindController::lookupTextures);
}

void ColorBlindController::Init() {
    App().scenes.Loaded.Add(this, &ColorBlindController::OnSceneLoaded);
}

void ColorBlindController::OnColorblindModeChange() {
    const Ref<Camera> camera = Camera::Main();
    if (!camera)
        return;
    const int mode = Mode();
    Ref<ColorGrading> colorEffect; // for all that is seen; the map has another one for its light
    for (auto& component : camera->GetObject().Components())
        if (auto* grading = component->As<ColorGrading>(); grading && !grading->below)
            colorEffect = grading;
    if (mode > 0 && mode < int(lookupTextures.size())) {
        if (useMainCamera) {
            if (!colorEffect)
                colorEffect = &camera->GetObject().Add<ColorGrading>();
            colorEffect->lookup = lookupTextures[size_t(mode)];
            colorEffect->SetEnabled(true);
        }
    } else if (colorEffect) {
        colorEffect->SetEnabled(false);
    }
    _OnColorModeChange();
}

// --- The button

void ColorBlindButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_MEMBERS(m, ColorBlindButton, activeObj, inActiveObj);
}

void ColorBlindButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    Check();
    if (ColorBlindController::HasInstance())
        ColorBlindController::Instance()->_OnColorModeChange.Add(this, &ColorBlindButton::Check);
}

void ColorBlindButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    if (ColorBlindController::HasInstance())
        ColorBlindController::Instance()->_OnColorModeChange.Remove(this, &ColorBlindButton::Check);
}

void ColorBlindButton::Check() {
    const bool hasSetting = ZibSetting::HasUserSetting();
    if (activeObj)
        activeObj->SetActive(hasSetting && Mode() != 0);
    if (inActiveObj)
        inActiveObj->SetActive(hasSetting && Mode() == 0);
}

void ColorBlindButton::OnClick() {
    ZibButtonInteractable::OnClick();
    ColorBlindUI::Instance()->Show();
}

// --- The pop-up

/// In place of the settings, so that the whole picture shows what a mode does.
void ColorBlindUI::Show() {
    if (PopupCanvas::HasInstance())
        PopupCanvas::Instance()->settingUI->Close();
    if (!content) {
        Ref<Object> popUp = ZibAssetBundleManager::Instance()->GetPopUp(resourceName).Copy(&GetObject());
        if (!popUp)
            return;
        popUp->name = resourceName;
        content = popUp->Get<ColorBlindUIContent>();
    }
    content->Show();
}

void ColorBlindUIContent::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ColorBlindUIContent, toggles, showPos, hidePosLeft, hidePosRight, moveDuration);
    ORBRUSH_REQUIRED(m, ColorBlindUIContent, infoText, loadingText, nameText);
    m.Operation("ChangeEffect", &ColorBlindUIContent::ChangeEffect);
    m.Operation("OnToggleUpdate", &ColorBlindUIContent::OnToggleUpdate);
    m.Operation("Close", &ColorBlindUIContent::Close);
}

std::string ColorBlindUIContent::ColorBlindName() {
    const int mode = Mode();
    return TextStrings::Get(mode >= 0 && mode < int(std::size(NAMES)) ? NAMES[mode] : rowIds::ID_NORMAL);
}

/// The colours that are hard to tell apart.
std::string ColorBlindUIContent::ExtraInfo() {
    const int mode = Mode();
    if (mode < 3 || mode >= int(std::size(NAMES)))
        return "";
    return mode < 7 ? TextStrings::Get(rowIds::ID_RED) + "-" + TextStrings::Get(rowIds::ID_GREEN)
                    : TextStrings::Get(rowIds::ID_BLUE) + "-" + TextStrings::Get(rowIds::ID_YELLOW);
}

void ColorBlindUIContent::ShowTexts() {
    infoText->SetText(ExtraInfo());
    nameText->SetText(ColorBlindName());
}

void ColorBlindUIContent::Show() {
    if (!ZibSetting::HasUserSetting())
        return;
    loadingText->GetObject().SetActive(false);
    for (size_t i = 0; i < toggles.size(); ++i) {
        toggles[i]->GetObject().SetAnchoredPosition(int(i) == Mode() ? showPos : hidePosRight);
        toggles[i]->SetToggle(int(i) == Mode(), false);
    }
    prevColorBlindMode = ColorBlindName();
    ShowTexts();
    tweenMe = GetObject().Get<PlaneTweener>();
    tweenMe->Show();
}

void ColorBlindUIContent::SetMode(int mode) {
    ZibSetting::Instance()->userSetting.colorBlindMode = mode;
    ShowTexts();
    if (ColorBlindController::HasInstance())
        ColorBlindController::Instance()->OnColorblindModeChange();
}

void ColorBlindUIContent::ChangeEffect(int dir) {
    if (isUpdaingSetting || toggles.empty())
        return;
    isUpdaingSetting = true;
    loadingText->GetObject().SetActive(true);
    const int count = int(toggles.size()), next = (Mode() + dir + count) % count;
    Object& current = toggles[size_t(Mode()) % toggles.size()]->GetObject();
    Object& coming = toggles[size_t(next)]->GetObject();
    current.SetAnchoredPosition(showPos);
    coming.SetAnchoredPosition(dir >= 0 ? hidePosLeft : hidePosRight);
    Tween(current).MoveAnchored(dir >= 0 ? hidePosRight : hidePosLeft, moveDuration).SetRealTime();
    Tween(coming).MoveAnchored(showPos, moveDuration).SetRealTime().OnComplete([this, next] {
        for (size_t i = 0; i < toggles.size(); ++i)
            toggles[i]->SetToggle(int(i) == next, false);
        SetMode(next);
        loadingText->GetObject().SetActive(false);
        isUpdaingSetting = false;
    });
}

void ColorBlindUIContent::OnToggleUpdate() {
    for (size_t i = 0; i < toggles.size(); ++i)
        if (toggles[i]->toggleState)
            return SetMode(int(i));
}

void ColorBlindUIContent::Close() {
    ZibFirebaseAnalytics::SendButtonHit("ColorBlindClose()", "ColorBlind", prevColorBlindMode);
    if (tweenMe)
        tweenMe->CloseDisable();
}

} // namespace orbrush
