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

/// The same with all pictures of a folder.
class ResourceImageBlinker : public ImageBlinker {
public:
    std::string folderPath;

    /// Unless it has pictures already.
    void Initialize();

    void OnStarted() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    bool isStarted = false;
};

/// A picture by its path, only while it is seen.
class ResourceImage final : public ZibImage {
public:
    std::string path;
    bool memory = true; // keeps it; the engine decides on that by itself

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { Set({}); }
    static void Describe(Members& members);
};

/// Another picture each time it is seen.
class RandomImage final : public Component {
public:
    std::vector<Picture> images;

    void SetNow();

    void OnCreated() override;
    void OnEnabled() override { SetNow(); }
    static void Describe(Members& members);

private:
    Ref<Image> img;
    Ref<SpriteRenderer> sr;
};

} // namespace orbrush
