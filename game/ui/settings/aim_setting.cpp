#include "game/ui/settings/aim_setting.h"

#include "engine/motion/tween.h"
#include "game/core/store/setting.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {
namespace {

const ComponentName<AimingController> AIMING_CONTROLLER("AimingController");
const ComponentName<AimSettingButton> AIM_SETTING_BUTTON("AimSettingButton");

struct AimSettings {
    Ref<AimingController> newest;
};

void SwitchEnable(const std::vector<Ref<Object>>& objs, bool enable) {
    for (const Ref<Object>& obj : objs)
        if (obj)
            obj->SetActive(enable);
}

} // namespace

// --- The pop-up

void AimingController::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, AimingController, tapToShootObj, tapAndShootObj);
    m.Operation("OnClick", &AimingController::OnClick);
    m.Operation("Close", &AimingController::Close);
}

Ref<AimingController> AimingController::Instance() {
    return App().Service<AimSettings>().newest;
}

void AimingController::OnCreated() {
    App().Service<AimSettings>().newest = this;
}

void AimingController::Show() {
    if (!ZibSetting::HasUserSetting())
        return;
    tweenMe = GetObject().Get<PlaneTweener>();
    if (tweenMe)
        tweenMe->Show();
    OnAimTypeChange();
    OnAimSettingUpdate.Add(this, &AimingController::OnAimTypeChange);
}

void AimingController::Close() {
    OnAimSettingUpdate.Remove(this, &AimingController::OnAimTypeChange);
    if (tweenMe)
        tweenMe->CloseDisable();
}

void AimingController::ChangeGameType(bool isTapToShoot) {
    if (!ZibSetting::HasUserSetting())
        return;
    ZibSetting::Instance()->userSetting.tapToShoot = isTapToShoot;
    OnAimSettingUpdate();
}

void AimingController::OnAimTypeChange() {
    const bool isTapToShoot = ZibSetting::Instance()->userSetting.tapToShoot;
    SwitchEnable(tapToShootObj, isTapToShoot);
    SwitchEnable(tapAndShootObj, !isTapToShoot);
}

// --- The button

void AimSettingButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    ORBRUSH_MEMBERS(m, AimSettingButton, parent, onBtnObj);
}

void AimSettingButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    UpdateBtn();
    AimingController::OnAimSettingUpdate.Add(this, &AimSettingButton::UpdateBtn);
}

void AimSettingButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    AimingController::OnAimSettingUpdate.Remove(this, &AimSettingButton::UpdateBtn);
}

void AimSettingButton::UpdateBtn() {
    if (ZibSetting::HasUserSetting() && onBtnObj)
        onBtnObj->SetActive(ZibSetting::Instance()->userSetting.tapToShoot);
}

void AimSettingButton::OnClick() {
    ZibButtonInteractable::OnClick();
    const bool isFirst = !aimSettingUI;
    if (isFirst) {
        Ref<Object> popUp = PopUpAssetLoader::GetAimSettingPopUp(RESOURCE_NAME).Copy(parent.Get());
        if (!popUp)
            return;
        popUp->name = RESOURCE_NAME;
        popUp->SetActive(false);
        aimSettingUI = popUp->Get<AimingController>();
    }
    const auto show = [this] {
        if (PlaneTweener::CanOpenOn(*parent))
            aimSettingUI->Show();
    };
    Tween(this).After(isFirst ? FIRST_DELAY : 0, show).SetRealTime(); // a level stands still behind it
}

} // namespace orbrush
