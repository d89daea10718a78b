#pragma once

#include "engine/base/date_time.h"
#include "engine/object/component.h"

namespace orbrush {

/// The tester's own date. It goes on by a second with each second of game time, and the whole game lives in
/// it while time travel is on.
class TesterClock final : public Component {
public:
    static void Travel(bool on); // from where the last travel ended
    static void SetOut();        // from the game's present date
    static void SetTimeNow();    // where the player really is
    static void GoTo(DateTime date);
    static void Jump(TimeSpan by);

    void OnStep() override;

private:
    static void CountUniqueDays();
    int64_t nextUpdate = 1; // second of game time
};

} // namespace orbrush
