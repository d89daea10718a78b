#pragma once

#include "game/core/singleton.h"
#include "game/progress/level_kind.h"

namespace orbrush {

class ZibExitDialogUI;

/// A level of the love tale. What follows its end is up to the tale.
class LoveTaleLevel : public LevelKind {
public:
    static constexpr const char* NAME = "LoveTales";
    std::string Name() const override { return NAME; }
    std::string GameType() const override { return "LoveTale"; }
    bool IsOnTheWay() const override { return false; }
    bool ShowResult(bool won) const override;
};

/// The side map that tells a love tale. What the map asks of it stands here; nothing leads there yet.
class LoveTaleHandler : public ZibSingleton<LoveTaleHandler> {
public:
    bool loveTaleInProgress = false;   // the player is on it
    bool isLevelLoadRequested = false; // or wants to go there
    bool loveTaleLoadedByUser = false;
    int currentLevel = 0;
    bool wasMapVisited = false;
    Signal<bool> LevelEnded; // won or lost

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

    void Init() override;

private:
    struct Notices {
        Signal<float> playPopupRequired;
    };
    void OpenLevel(float delay);
    void WarnWhoLeaves(ZibExitDialogUI& dialog);
};

} // namespace orbrush
