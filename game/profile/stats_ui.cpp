#include "game/profile/stats_ui.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/core/string_lib.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/level_player_prefs.h"
#include "game/text/row_ids.h"
#include "game/tournament/zibas_tournament_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<StatCell> CELL("StatCell");
const ComponentName<StatsUI> STATS("StatsUI");
} // namespace

void StatCell::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, StatCell, picture, number, locked);
    m.Add("materialGreyout", &StatCell::materialGreyout);
}

void StatCell::Show(int64_t value) {
    number->Set(ZibStringLib::getNumberString(value));
    locked->Set("");
    picture->material = {};
}

void StatCell::ShowLocked(int unlockLevel) {
    number->Set("");
    locked->Set(TextStrings::GetFmt(rowIds::ID_UNLOCK_AT_LEVEL, std::to_string(unlockLevel)));
    picture->material = materialGreyout;
}

void StatsUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, StatsUI, level, score, stars, coins, goldPins, winStreak, tourneyRank, dicerollTkt);
}

void StatsUI::OnCreated() {
    ZibasTournamentManager::OnLeaderboardRefresh.Add(this, &StatsUI::ShowTourneyRank);
}

void StatsUI::OnEnabled() {
    const int newest = UnlockManager::MaxLevelUnlocked();
    level->Show(newest);
    score->Show(LevelPlayerPrefs::GetScore(newest - 1));
    stars->Show(LevelPlayerPrefs::GetTotalStars());
    coins->Show(ItemManager::Gems());
    goldPins->Show(LevelPlayerPrefs::GetTotalGoldPins());
    winStreak->Show(LevelPlayerPrefs::GetHighestWinStreak());
    if (newest >= UnlockManager::DICE_ROLL_UNLOCK_LEVEL)
        dicerollTkt->Show(DiceTickets::Count());
    else
        dicerollTkt->ShowLocked(UnlockManager::DICE_ROLL_UNLOCK_LEVEL);
    ShowTourneyRank();
    ZibasTournamentManager::Instance()->OnTourneyButtonTapped(); // else it is known minutes after the start
}

void StatsUI::ShowTourneyRank() {
    if (!UnlockManager::IsTourneyUnlocked())
        return tourneyRank->ShowLocked(UnlockManager::TOURNEY_UNLOCK_LEVEL);
    const int rank = ZibasTournamentManager::GetOngoingTourneyLeagueRank();
    tourneyRank->Show(rank);
    if (rank == 0)
        tourneyRank->number->Set("-");
}

} // namespace orbrush
