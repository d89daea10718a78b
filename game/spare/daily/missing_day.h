#pragma once

#include "engine/object/component.h"

#include <functional>

namespace orbrush {

class PlaneTweener;

/// Tells who has missed a day, and saves the days so far for a video. As a missed day costs nothing, nobody
/// opens it.
class DailyRewardMissingDayHandler final : public Component {
public:
    using Action = std::function<void()>;

    Ref<PlaneTweener> planeTweener; // set in the template

    /// One of the two comes when it has closed.
    void Show(Action onSecureMissingDay, Action onReset);
    void SecureMissingDay();
    void Reset();

    static void Describe(Members& members);

private:
    void CloseAnd(Action* action);
    Action onSecureMissingDay, onReset;
};

} // namespace orbrush
