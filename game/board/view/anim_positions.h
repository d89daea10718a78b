#pragma once

#include "engine/motion/path.h"
#include "engine/object/component.h"

#include <vector>

namespace orbrush {

/// The ways along which bubbles fall, as offsets from where each one hung:
/// resources/settings/fall_paths.json.
class AnimPositions final : public Component {
public:
    struct Offset {
        float x = 0, y = 0, z = 0;
        static void Describe(Members& members);
    };
    struct BubbleAnim {
        std::vector<Offset> pos;
        static void Describe(Members& members);
    };
    struct AnimHolder {
        std::vector<BubbleAnim> dropPos;
        static void Describe(Members& members);
    };

    /// Never empty.
    const std::vector<Path>& DropPos() const { return paths; }
    void OnCreated() override;

private:
    std::vector<Path> paths;
};

} // namespace orbrush
