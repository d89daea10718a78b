#pragma once

#include "engine/base/date_time.h"
#include "engine/object/object.h"

namespace orbrush {

class ZibText;

/// To join: the calendar, with the time left, and a window that closes with its event.
/// Writes how long something still takes, "5 days" or "01:05", and "00:00" from then on. False when it is
/// over, so that a window can close with its event:
///
///     void RacePopUp::ZibUpdate() {
///         if (!ShowTimeLeft(timer, RaceManager::Instance()->GetTimeRemaining()))
///             GetObject().Get<PlaneTweener>()->Close();
///     }
bool ShowTimeLeft(const Ref<ZibText>& text, TimeSpan left);

} // namespace orbrush
