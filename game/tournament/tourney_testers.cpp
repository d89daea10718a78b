#include "game/tournament/tourney_testers.h"

#include "game/core/testers/tester_commands.h"
#include "game/tournament/zibas_tournament_manager.h"

#include <memory>

namespace orbrush {
namespace {
constexpr int StarsMultiplier[] = {1, 3, 5, 10, 20, 100, 500};
constexpr int LAST = int(std::size(StarsMultiplier)) - 1;
} // namespace

void JoinTourneyTesters(ZibasTournamentManager& tournament) {
    TesterCommands::Add({.group = "Tourney",
                         .name = "Test database",
                         .run =
                             [&tournament] {
                                 USE_TEST_DB.Set(!USE_TEST_DB());
                                 tournament.ClearAllData();
                             },
                         .isOn = USE_TEST_DB,
                         .page = TesterPage::People,
                         .label = [] { return USE_TEST_DB() ? "Using Test DB" : "Using Prod DB"; }});

    const auto index = std::make_shared<int>(0); // of the chosen one
    const auto label = [index] { return "Stars:\n" + std::to_string(StarsMultiplier[*index]) + "x"; };
    TesterCommands::Add({.group = "Tourney",
                         .name = "Stars",
                         .run = [index] { *index = *index < LAST ? *index + 1 : 0; },
                         .page = TesterPage::People,
                         .label = label,
                         .hold = {.toast = [label](int) { return label(); },
                                  .before =
                                      [index](bool isLong) {
                                          if (isLong || *index == LAST)
                                              *index = LAST - 1;
                                      }}});
    TesterCommands::Add({.group = "Tourney",
                         .name = "Win stars",
                         .run = [&tournament, index] { tournament.WinTestLevels(StarsMultiplier[*index]); },
                         .page = TesterPage::People,
                         .label =
                             [index] {
                                 const int stars =
                                     ZibasTournamentManager::STARS_OF_LEVEL * StarsMultiplier[*index];
                                 return "+" + std::to_string(stars) + " stars";
                             }});
}

} // namespace orbrush
