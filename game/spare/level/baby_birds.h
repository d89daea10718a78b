#pragma once

#include "game/spare/level/baby_bird_controller.h"

namespace orbrush {

/// How one of the small birds looks.
class BabyBirdItem final : public Component {
public:
    RescueBirdTheme me = RescueBirdTheme::None;
    FaceDirection faceFlyDirection = FaceDirection::NONE;
    bool flyAwayBird = false; // or it stays
    Ref<Skeleton> skeleton;

    static void Describe(Members& members);
};

/// Lets small birds out where one was freed: `creatures/BabyBirds`.
class BabyBirds final : public Component {
public:
    // Those below it unless set:
    std::vector<Ref<BabyBirdItem>> babyBirdFaces;
    Ref<BabyBirdController> babyBird;

    /// On a dragon level it is one of the dragon's enemies, whatever is asked for.
    Ref<BabyBirdController> SpawnBabyBirdAt(Vec2 position, RescueBirdTheme theme);

    void OnCreated() override;
    static void Describe(Members& members);

private:
    Ref<BabyBirdItem> LookFor(RescueBirdTheme theme) const;
};

} // namespace orbrush
