#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/level/ending/won_level.h"

#include <vector>

namespace orbrush {

class WinMenu;
class WinShots;
enum class BoostType;
struct WinReward;

/// What follows a won level: the cannon fires off what is left, the score grows, and the win screen shows the
/// stars. A tap hurries all of it along. The win itself is safe from the moment in which the last bubble
/// goes: see PendingWin.
class LevelVictory final : public Component {
public:
    // --- Set in the scene
    Ref<WinShots> winShots;
    Ref<WinMenu> winMenu;

    /// The player has seen the last bubble go.
    void AnnounceVictory();

    void OnStep() override;
    static void Describe(Members& members);

private:
    void Keep();
    Routine Celebrate();
    Routine ShowWinText();
    Routine PackUp();
    Routine SeeEnemyOff();
    Routine ShowOtherFeatures();
    Routine DoubleScore();
    Routine ShowResult();
    std::vector<WinReward> Rewards() const;
    void GradeSkill() const;
    void Report() const;
    void Save();
    void ClearSceneForWinMenu();
    bool IsInHurry() const;

    bool isKept = false;
    WonLevel won;
    BoostType freeBooster{}; // that the level has opened
};

} // namespace orbrush
