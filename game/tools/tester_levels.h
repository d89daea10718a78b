#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Moves a tester through the levels, as if they had been won or never played. What it is told in the scene,
/// it does when the game starts.
class TesterLevels final : public ZibSingletonSafe<TesterLevels> {
public:
    // --- Set in the scene
    bool unlock = false; // up to unlockTill
    int unlockTill = 0;
    bool lockAll = false;
    bool freshStart = false;      // forgets what the plain store holds, and downloaded pictures
    int gotoLevel = 0;            // unlocks all up to it, and opens it on the first visit to the map
    float avgBallsMultiplier = 1; // with how many of a level's usual shots it counts as won

    // --- Progress alone
    void UnlockAllLevels(int max);
    void LockAllLevels(int max);
    void Unlock(int count); // that many more
    void Lock(int count);

    // --- And then on the map
    void UnlockTill(int level); // which is the newest one then
    void UnlockPlus(int count);
    void CompleteLevel(int level); // as if it had just been won

    void Init() override;
    void OnStarted() override;
    static void Describe(Members& members);

private:
    void UnlockRange(int from, int to);
    void LockRange(int from, int to);
    void ReportCompleted(int level) const;
    void OnSceneLoaded(Scene& scene, bool isAdded);
    bool gotoCompleted = false;
};

} // namespace orbrush
