#pragma once

#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"

namespace orbrush {

/// From now on the player is a tester, with a console.
inline void MakeTester() {
    TesterRight::Source() = [] { return true; };
    Object& tool = App().world.Kept().Add("Testers");
    tool.Add<ZibTesterTool>().debugConsole = &tool.AddChild("Console");
    ZibTesterTool::Instance()->TogglePlayerAsTester();
}

} // namespace orbrush
