#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class PlaneTweener;
class ZibText;

/// One of them, grey until the player has it.
class AchievementMedal final : public Component {
public:
    Ref<Image> picture;
    Ref<ZibText> level;
    Ref<Object> done;
    static void Describe(Members& members);
};

/// The games service's own screen of achievements, over everything else. They come by the highest level that
/// the service knows of, so that none must be reported.
class AchievementsUI final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<AchievementMedal> medal; // copied for each

    static void Open();
    void Close();
    static void Describe(Members& members);

private:
    void AddMedals();
    Ref<Object> canvas; // it stands on
};

class AchievementsButton final : public ZibButtonBase {
public:
    void OnClick() override;
};

} // namespace orbrush
