#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class MedalGrid;
class PlaneTweener;

/// The games service's own screen of achievements, over everything else. They come by the highest level that
/// the service knows of, so that none must be reported.
class AchievementsUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<MedalGrid> medals;

    static void Open();
    void Close();
    static void Describe(Members& members);

private:
    Ref<Object> canvas; // it stands on
};

class AchievementsButton final : public ZibButtonBase {
public:
    void OnClick() override;
};

} // namespace orbrush
