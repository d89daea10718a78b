#pragma once

#include "engine/draw/picture.h"
#include "game/core/updater.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// Over the tournament's page: the event that a tester has started.
class CrownrushOverlay final : public ZibUpdater {
public:
    // --- Set in the template
    Ref<Object> liveEventGO; // seen while there is one
    Ref<ZibText> CrownRushTimerText;
    std::vector<Picture> IconSprites; // by LiveEvent
    Ref<Image> Icon;
    Ref<Object> keys; // of key rush only
    Ref<ZibText> CurrentKeysCollected, TargetKeys;

    void ShowInfo();

    void ZibUpdate() override;
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
