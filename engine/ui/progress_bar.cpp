/*
 * Shows a value as the width of a fill inside its parent. SetValue sets it at once or lets a tween
 * run to it, and either way ShowValue rewrites the fill's layout.
 */
#include "engine/ui/progress_bar.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ProgressBar> PROGRESS_BAR("ProgressBar");

void ProgressBar::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ProgressBar, value, minimum, maximum, fill, smallestFill);
    members.Operation("SetValue", static_cast<void (ProgressBar::*)(float)>(&ProgressBar::SetValue));
}

void ProgressBar::SetValue(float newValue, float seconds) {
    // Otherwise a tween still running would overwrite the new value in its next step.
    App().tweens.Cancel(running);
    if (seconds <= 0) {
        value = newValue;
        return ShowValue();
    }
    running = Tween(this)
                  .Value(value, newValue, seconds,
                         [this](float now) {
                             value = now;
                             ShowValue();
                         })
                  .SetEase(Ease::OutCubic)
                  .SetRealTime()
                  .Id();
}

void ProgressBar::ShowValue() {
    if (!fill || !fill->HasRect() || !fill->GetParent())
        return;
    // An empty or reversed range shows nothing, and the division by zero is avoided.
    const float part = maximum > minimum ? Clamp((value - minimum) / (maximum - minimum), 0, 1) : 0;
    const float room = fill->GetParent()->LocalRect().width;
    RectLayout layout = fill->GetLayout();
    const float side = layout.pivot.x == 1 ? 1 : 0; // from which it grows
    layout.anchorMin.x = layout.anchorMax.x = layout.pivot.x = side;
    // With a room of 200 and a smallest fill of 20, a part of 0.05 gives 20 instead of 10. Zero
    // still gives no width at all.
    layout.sizeDelta.x = part > 0 ? std::max(room * part, std::min(smallestFill, room)) : 0;
    fill->SetLayout(layout);
}

} // namespace orbrush
