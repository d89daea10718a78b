#pragma once

#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// Reminds VIPs of their daily reward, and all others now and then that they could be one.
class VipReminders : public ZibSingleton<VipReminders> {
public:
    /// Anew, whenever what they tell has changed.
    void ScheduleNotifications();

    void Init() override;

private:
    void OnAllCancelled();
    std::vector<int> notifyIds;
};

} // namespace orbrush
