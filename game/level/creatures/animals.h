#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"
#include "game/ui/loaders/character_themes.h"

#include <string>
#include <vector>

namespace orbrush {

class PathMover;

/// Something that shows one kind of creature. It hides itself while the kind is still locked, or when the
/// player wants no creatures.
class AnimalItem final : public Component {
public:
    Animals me = Animals::None;
    bool unlockedOnly = false;
    bool respectAnimalSetting = true;

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// One of those that can go for a walk: comes up, and goes down again.
class AnimalAnimator final : public Component {
public:
    Animals me = Animals::None;
    void StartAnim() { SetVal(true); }
    void StopAnim() { SetVal(false); }
    void SetVal(bool val);
    static void Describe(Members& members);
};

/// Now and then a creature walks across the level.
class AnimalWalk final : public Component {
public:
    bool isTest = false; // no long waits

    /// The level has ended: nobody comes any more.
    void GameOver() { isGameOver = true; }

    // For the points of its path:
    void PauseAnim(float delay);
    void LeftCorner();
    void RightCorner();

    Animals Walking() const { return animal ? animal->me : Animals::None; }
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { CancelDelays(); }
    static void Describe(Members& members);

private:
    void EnableAnimal(AnimalAnimator* shown);
    void SetAnimalForLevel();
    void ShowAnimal();

    Ref<PathMover> animalMover;
    std::vector<Ref<AnimalAnimator>> myAnimals, unlockedAnims;
    Ref<AnimalAnimator> animal;
    bool isStraight = true;
    bool isGameOver = false;
};

} // namespace orbrush
