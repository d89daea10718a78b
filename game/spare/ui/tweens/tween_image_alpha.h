#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Image;

/// Covers what is behind it in black, which then lifts.
class TweenImageAlpha final : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    Ref<Image> img;
};

} // namespace orbrush
