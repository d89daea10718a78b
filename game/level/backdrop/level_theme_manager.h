#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// The place in which a level is played, with its music. A level takes the place of its land on the map.
class LevelThemeManager final : public Component {
public:
    static constexpr const char* DEFAULT_BG = "meadow";
    static constexpr const char* DEFAULT_CLIP = "Meadow01";

    Ref<Object> place; // on a canvas behind the level; the backdrop is put below it

    /// One of ViewManager's looks; they come round again. Below 0: the default place, and the music stays.
    void Activate(int index);
    /// Reads the pictures of a level's place ahead of time.
    static void Prepare(int level);
    /// That of the level.
    void OnCreated() override;
    /// While the camera looks up at the board, the ground sinks away a little.
    void OnLateStep() override;
    static void Describe(Members& members);

private:
    void Show(const std::string& backdrop);
};

} // namespace orbrush
