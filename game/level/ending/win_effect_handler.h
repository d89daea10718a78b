#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class Image;

/// What falls and glitters over a won level, by the season, in front of a darkened scene.
class WinEffectHandler final : public Component {
public:
    std::vector<Ref<Object>> wonPfxs; // by ThemeCode
    Ref<Image> overLayBG;

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
