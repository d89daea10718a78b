#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class ZibExitDialogUI;

enum class LiveEvent { None, KeyRush, SweetRush, BabyRescue, CrownRush, BirdTreat };

/// Runs one event at a time on the map.
class LiveOpsManager : public ZibSingleton<LiveOpsManager> {
public:
    static bool IsCurrentEvent(LiveEvent eventType) { return false; }
    void Init() override;

private:
    void WarnWhoLeaves(ZibExitDialogUI& dialog);
};

} // namespace orbrush
