#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"

#include <vector>

namespace orbrush {

class PlaneTweener;
class TweenMe;

/// How the fair goes. On the first visit, right after the invitation has told that, it is what the stalls
/// bring, one after the other.
class DiceRollEventInfoPopup final : public Component {
public:
    Ref<PlaneTweener> planeTweener;
    Ref<Object> contentObject, tilesHintObject;
    std::vector<Ref<TweenMe>> tileHints;
    Ref<Object> tilesHintCloseObjcet; // comes with the last one

    void OnClose();

    void OnEnabled() override;
    void OnDisabled() override { StopRoutines(); }
    static void Describe(Members& members);

private:
    Routine TileHintAnimation();
};

/// Invites to the fair.
class DiceRollEventUnlockPopup final : public Component {
public:
    Ref<PlaneTweener> planeTweener;

    void OnPlay();
    static void Describe(Members& members);
};

} // namespace orbrush
