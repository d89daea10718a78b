#include "game/core/testers/tester_commands.h"

#include "game/core/testers/tester_tool.h"

namespace orbrush {

void TesterCommands::Run(const Command& command, int number) {
    if (!ZibTesterTool::isTester() || (command.isShown && !command.isShown()))
        return;
    if (command.runWith)
        command.runWith(number);
    else if (command.run)
        command.run();
}

} // namespace orbrush
