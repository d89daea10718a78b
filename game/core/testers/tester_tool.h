#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Shows the testers' console, on a device that is a tester's and was switched on as one.
class ZibTesterTool : public ZibSingletonSafe<ZibTesterTool> {
public:
    static constexpr const char* PP_TESTER_STATUS = "ZibTesterTool.TesterStatus";

    Ref<Object> debugConsole;

    /// For whatever makes a difference to testers: they have their console on.
    static bool isTester() { return HasInstance() && Instance()->IsDebugOnForTester(); }
    bool IsTester() const;
    bool IsDebugOnForTester() const;
    void TogglePlayerAsTester();

    void Init() override;
    void OnStarted() override { ShowConsole(); }
    void OnStep() override { ShowConsole(); }
    void Save() override;
    static void Describe(Members& members);

private:
    void ShowConsole();
    int testerStatus = 0; // 1: switched on
};

} // namespace orbrush
