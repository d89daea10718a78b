#pragma once

#include "engine/draw/sprite_renderer.h"

#include <vector>

namespace orbrush {

/// Another picture behind a level every ten levels. LevelThemeManager has taken its place: it shows the land
/// in which the level lies.
class ChangeBackground final : public Component {
public:
    std::vector<Picture> bgSprites;
    Ref<SpriteRenderer> bg;

    static size_t PictureOf(int level, size_t count);

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
