#pragma once

#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

class Image;
class Particles;
class ZibText;

/// Where the side map begins and ends, for the camera.
class LoveTaleEndPositionCheckMark final : public Component {
public:
    Ref<Object> startPoint, endPoint;
    static void Describe(Members& members);
};

/// A stepping stone in the garden: one of the tale's levels.
class LoveTaleLevel final : public ZibButtonInteractable {
public:
    enum class Look { Locked, Open, Current, Done };

    int levelNumber = 0; // from 1 on
    Ref<Image> stone;
    Ref<Object> currentStone;
    Ref<ZibText> levelText;
    Ref<Object> lantern, litLantern; // beside it

    void Setup(Look look);
    void OnClick() override;
    /// Only the next one of the run is opened.
    void CheckAndPlayRequestedLevels();
    static void Describe(Members& members);
};

/// The garden's stones, and the hedgehog who walks over them.
class LoveTaleMapButtonsDecorator final : public ZibSingletonScene<LoveTaleMapButtonsDecorator> {
public:
    std::vector<Ref<LoveTaleLevel>> loveTaleLevels;
    Ref<Object> indicator; // the hedgehog, on the next level

    void Refresh();
    void PlayCurrentLevel();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    Vec3 PlaceOf(int levelIndex) const; // on the way
    void HopFrom(Vec3 start);
};

/// The tale itself, without words: a letter comes, a bridge is mended, two meet. A chapter is told when its
/// stage was won, before the gift is opened.
class LoveTaleStory final : public Component {
public:
    Ref<Object> letter; // on his back
    Ref<Object> bridge, brokenBridge;
    Ref<Object> walker, lonely, couple; // he on his way, she on the bench, both
    std::vector<Ref<Object>> boxes;     // the gifts that still wait, at the end of each stage
    Ref<Particles> hearts;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Show(int chapters);
    void ShowBoxes();
    void Tell(int chapter);
    void Land(Object& thing);
};

} // namespace orbrush
