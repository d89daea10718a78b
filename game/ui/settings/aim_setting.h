#pragma once

#include "engine/object/notice.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class PlaneTweener;

/// The pop-up in which the player chooses how to shoot: by lifting the finger, or by a short tap along a line
/// that always shows.
class AimingController final : public Component {
public:
    std::vector<Ref<Object>> tapToShootObj, tapAndShootObj; // shown while the one or the other is chosen

    static Ref<AimingController> Instance();
    static constexpr Notice<> OnAimSettingUpdate;

    void Show();
    void Close();
    void OnClick(bool isTapToShoot) { ChangeGameType(isTapToShoot); }
    static void ChangeGameType(bool isTapToShoot);

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void OnAimTypeChange();
    Ref<PlaneTweener> tweenMe;
};

/// Opens the choice of how to shoot, and tells by a mark which way is chosen.
class AimSettingButton final : public ZibButtonInteractable {
public:
    static constexpr const char* RESOURCE_NAME = "Aim-Selection[Off]";
    static constexpr float FIRST_DELAY = 0.25f; // for the copy to be made

    Ref<Object> parent, onBtnObj;

    void OnClick() override;
    void UpdateBtn();
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Ref<AimingController> aimSettingUI;
};

} // namespace orbrush
