#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// The side map that tells a love tale. What the map asks of it stands here; nothing leads there yet.
class LoveTaleHandler : public ZibSingleton<LoveTaleHandler> {
public:
    bool loveTaleInProgress = false;   // the player is on it
    bool isLevelLoadRequested = false; // or wants to go there
    bool loveTaleLoadedByUser = false;
    int currentLevel = 0;
    bool wasMapVisited = false;
    Signal<bool> LevelEnded; // won or lost; what follows is up to the side map

    static bool IsInProgress() { return HasInstance() && Instance()->loveTaleInProgress; }
    /// With the seconds after which its pop-up is to open.
    static Signal<float>& onPlayPopupRequired() { return App().Service<Notices>().playPopupRequired; }

    int GetCurrerntLevel() const { return currentLevel; }
    bool MapVisited() const { return wasMapVisited; }
    void MarkMapVisited() { wasMapVisited = true; }
    void SetMapRequest(bool requested) {
        isLevelLoadRequested = requested;
        loveTaleInProgress = true;
    }

private:
    struct Notices {
        Signal<float> playPopupRequired;
    };
};

} // namespace orbrush
