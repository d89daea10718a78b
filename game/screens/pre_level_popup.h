#pragma once

#include "engine/object/component.h"
#include "engine/object/signal.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {

class ZibText;

/// Opens on the map for the level that was chosen there.
class PreLevelPopUp : public Component {
public:
    Ref<PlaneTweener> tween;
    Ref<ZibText> levelTxt;
    std::vector<Ref<Object>> highestStars;

    static Signal<>& onPlay(); // Play was pressed

    void Show();
    void ClosePlayDialog();
    void Clean();
    static float DelayMulti() { return 1; } // of the time that the icon walks

    static void Describe(Members& members);
};

} // namespace orbrush
