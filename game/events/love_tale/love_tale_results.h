#pragma once

#include "engine/object/object.h"

namespace orbrush {

class LoveTaleProgress;
class PlaneTweener;
class ZibText;

/// What a level of the tale has come to, in the level's scene. It is in the run's record already.
class LoveTaleResult final : public Component {
public:
    bool isWon = false;
    Ref<PlaneTweener> tweener;
    Ref<LoveTaleProgress> progress;
    Ref<ZibText> info;

    static void Open(bool won);
    void GoToMap();
    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
