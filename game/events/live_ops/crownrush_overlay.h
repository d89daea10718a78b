#pragma once

#include "engine/draw/picture.h"
#include "game/core/updater.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// At the top of the tournament's page: how long the tournament takes, and above it the event that a tester
/// has started.
class CrownrushOverlay final : public ZibUpdater {
public:
    // --- Set in the template
    Ref<Object> liveEventGO, tourneyGO; // seen while there is one
    Ref<ZibText> CrownRushTimerText, tourneyTimer;
    std::vector<Picture> IconSprites; // by LiveEvent
    Ref<Image> Icon;
    Ref<Object> keys; // of key rush only
    Ref<ZibText> CurrentKeysCollected, TargetKeys;

    void ShowInfo();

    void ZibUpdate() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowLiveEvent();
    void ShowTourney();
};

} // namespace orbrush
