#pragma once

#include "engine/draw/material.h"
#include "engine/object/component.h"

namespace orbrush {

/// To join: the economy, with the sign of a film on a button.
/// Beside the picture of a film, on a button that shows a video: it is pale while there is none.
class VideoIcon final : public Component {
public:
    MaterialRef<Material> pale;

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Refresh();
};

} // namespace orbrush
