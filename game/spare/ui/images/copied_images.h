#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class SpriteRenderer;

/// Runs through pictures by their names, on real time.
class AnimatedResourceImages final : public Component {
public:
    std::string resourcePath; // stands before each name
    std::vector<std::string> fileNames;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { StopRoutines(); }
    static void Describe(Members& members);

private:
    Routine Animate();
    void Show(size_t index);

    Ref<Image> myImg;
};

/// Plays the animation of a sprite in the world through an image on a canvas.
class LegacyImageToSprite final : public Component {
public:
    void OnStarted() override;
    void OnStep() override;

private:
    Ref<Image> img;
    Ref<SpriteRenderer> sr;
};

} // namespace orbrush
