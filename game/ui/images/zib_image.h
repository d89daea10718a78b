#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "game/core/updater.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

class Image;
class SpriteRenderer;

/// Holds the picture of its object, be that on a canvas or in the world.
class ZibImage : public Component {
public:
    void Set(const Picture& sprite);
    Picture Get() const;

    void OnCreated() override;

protected:
    Ref<Image> img;
    Ref<SpriteRenderer> sr;
};

/// Shows one picture after the other, also while the game is stopped.
class ImageBlinker : public ZibImage, public IUpdate {
public:
    static constexpr float BLINK_TIME = 0.5f;

    std::vector<Picture> images;

    void UpdateBlinkTime(float time);
    void CopyFrom(const ImageBlinker& blinker);
    int IncrementCount();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void ZibUpdateTick() override;
    void TakeSeat();

    float blinkTime = BLINK_TIME;
    int count = 0; // the one that is shown
    std::optional<int> updateId;
};

} // namespace orbrush
