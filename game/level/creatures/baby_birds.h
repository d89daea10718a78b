#pragma once

#include "game/level/creatures/baby_bird_controller.h"

namespace orbrush {

class CapturedBabyItem;
class CapturedFishItem;
class CapturedFoodItem;
class HungryBirdAnimation;
struct BoardEvent;

/// How one of the small birds looks.
class BabyBirdItem final : public Component {
public:
    RescueBirdTheme me = RescueBirdTheme::None;
    FaceDirection faceFlyDirection = FaceDirection::NONE;
    bool flyAwayBird = false; // or it stays
    Ref<Skeleton> skeleton;

    static void Describe(Members& members);
};

/// What comes out of the cages of a level: `creatures/BabyBirds`. A bird whose bubble bursts flies; one whose
/// bubble falls is still too small for that, and sails down. Every other cage also holds something to eat,
/// for the birds' mother and for the player's character in turn. On a dragon level all have other things to
/// do.
class BabyBirds final : public Component {
public:
    // Those below it unless set:
    std::vector<Ref<BabyBirdItem>> babyBirdFaces;
    Ref<BabyBirdController> babyBird;

    // --- Set in the template and the scene
    Ref<CapturedBabyItem> baby;
    Ref<CapturedFishItem> fish;
    std::vector<Ref<CapturedFoodItem>> foods;
    Ref<HungryBirdAnimation> mother; // none: no treats

    /// On a dragon level it is one of the dragon's enemies, whatever is asked for.
    Ref<BabyBirdController> SpawnBabyBirdAt(Vec2 position, RescueBirdTheme theme);
    Ref<CapturedBabyItem> SpawnBabyAt(Vec2 position, RescueBirdTheme theme);
    void SpawnFishAt(Vec2 position);
    void SpawnFoodAt(Vec2 position);

    void OnCreated() override;
    void OnStarted() override;
    static void Describe(Members& members);

private:
    Ref<BabyBirdItem> LookFor(RescueBirdTheme theme) const;
    template <class T> Ref<T> CopyTo(Vec2 position, const Ref<T>& original);
    void OnBoardEvent(const BoardEvent& event);

    int babyCounter = 0;
};

} // namespace orbrush
