#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Reminds of the next daily gift.
class DailyLoginReminder final : public ZibSingleton<DailyLoginReminder> {
public:
    /// Anew, after one was taken.
    void Schedule();
    void Init() override;

private:
    void OnAllCancelled();
    int notifyId = -1;
};

} // namespace orbrush
