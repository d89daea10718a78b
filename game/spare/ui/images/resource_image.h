#pragma once

#include "game/spare/ui/images/resource_image.h"
#include "game/ui/images/zib_image.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class SpriteRenderer;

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
