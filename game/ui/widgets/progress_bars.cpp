/*
 * Keeps a limited value and draws it as the length of an object or the filled part of an image.
 * The shared base does the limiting, and each bar's SetCurValue calls it before drawing the
 * result.
 */
#include "game/ui/widgets/progress_bars.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ProgressBar_Controller> PROGRESS_BAR_CONTROLLER("ProgressBar_Controller");
const ComponentName<ProgressBar_Controller_Radial>
    PROGRESS_BAR_CONTROLLER_RADIAL("ProgressBar_Controller_Radial");

struct Speeds {
    float straight = -0.3f, radial = -0.3f;
};

} // namespace

void ProgressBarValue::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ProgressBarValue, maxRange, minRange);
    members.Operation("SetCurValue", &ProgressBarValue::SetCurValue);
}

void ProgressBarValue::SetMaxRange(float value) {
    // Must come before the new range is stored, as it needs the old one: 0.5 of 1 becomes 0.4 of
    // 0.8. The picture changes only with the next SetCurValue.
    curValue = curValue / maxRange * value;
    maxRange = Clamp(value, minRange, 1);
}

void ProgressBarValue::SetCurValue(float value) {
    curValue = Clamp(value, 0, maxRange);
}

void ProgressBar_Controller::Describe(Members& members) {
    ProgressBarValue::Describe(members);
    ORBRUSH_MEMBERS(members, ProgressBar_Controller, minProgressVal, sizeX, sizeY, HideIfZeroProgress);
    members.Add("progressBarFill", &ProgressBar_Controller::progressBarFill).Required();
}

void ProgressBar_Controller::SetCurValue(float value) {
    ProgressBarValue::SetCurValue(value);
    // With the default settings, 0.02 shows nothing, 0.1 is raised to 0.15 and drawn 15 long, and
    // 0.5 is drawn 50 long. Only the drawing is raised; CurValue still returns 0.1.
    const float shown = curValue < minProgressVal ? 0 : std::max(curValue, minRange);
    progressBarFill->SetSize({shown * sizeX, sizeY});
    // The fill is switched on again here after an earlier zero hid it. Without HideIfZeroProgress
    // it stays active with no length.
    if (shown > 0)
        progressBarFill->SetActive(true);
    else if (HideIfZeroProgress)
        progressBarFill->SetActive(false);
}

void ProgressBar_Controller_Radial::Describe(Members& members) {
    ProgressBarValue::Describe(members);
    members.Add("radialProgressBar", &ProgressBar_Controller_Radial::radialProgressBar).Required();
    members.Add("HideIfZeroProgress", &ProgressBar_Controller_Radial::HideIfZeroProgress);
}

void ProgressBar_Controller_Radial::SetCurValue(float value) {
    ProgressBarValue::SetCurValue(value);
    // Takes the limited value, so a range of 0.8 never fills more than that share of the image.
    radialProgressBar->fillAmount = curValue;
}

} // namespace orbrush
