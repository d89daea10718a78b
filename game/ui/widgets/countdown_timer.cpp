/*
 * Shows the seconds left until a set time and calls back when they are over. StartTimer notes the
 * start and shows the object, OnStep redraws text and ring, and Timeout ends it.
 */
#include "game/ui/widgets/countdown_timer.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/core/string_lib.h"

#include <cmath>
#include <utility>

namespace orbrush {
namespace {
const ComponentName<CountdownTimer> COUNTDOWN_TIMER("CountdownTimer");
} // namespace

void CountdownTimer::Describe(Members& members) {
    Component::Describe(members);
    members.Add("fillImage", &CountdownTimer::fillImage);
    members.Add("timeText", &CountdownTimer::timeText).Required();
}

void CountdownTimer::StartTimer(float newTotalTime, std::function<void()> newOnComplete) {
    totalTime = newTotalTime;
    onComplete = std::move(newOnComplete);
    isCountdownActive = true;
    timeStart = App().clock.gameTime;
    GetObject().SetActive(true);
}

void CountdownTimer::OnStep() {
    if (!isCountdownActive)
        return;
    // Worked out from the start time, so uneven steps add no error. With 2.25 left, the text gets
    // 2 and the ring 0.25; at exactly 2 the ring is full, not empty.
    const double remaining = totalTime - (App().clock.gameTime - timeStart), whole = std::trunc(remaining);
    timeText->SetText(ZibStringLib::getNumberString(int64_t(whole), true));
    if (fillImage)
        fillImage->fillAmount = remaining == whole && whole >= 1 ? 1 : float(remaining - whole);
    if (remaining <= 0)
        Timeout();
}

// Everything is put away before the call, so the callback may use StartTimer again and the object
// stays visible.
void CountdownTimer::Timeout() {
    isCountdownActive = false;
    GetObject().SetActive(false);
    if (const auto done = std::exchange(onComplete, nullptr))
        done();
}

} // namespace orbrush
