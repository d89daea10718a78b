#pragma once

namespace orbrush {

/// What the console itself lets testers do: with the date, the levels, the player, the reports, and the game
/// as a whole. Features add their own.
void AddConsoleCommands();

void AddTimeCommands();
void AddLevelCommands();
void AddPlayerCommands();
void AddReportCommands();
void AddGameCommands();
void AddWindowCommands();

} // namespace orbrush
