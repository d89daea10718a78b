#pragma once

#include "engine/object/object.h"

namespace orbrush {

class BubbleBoardView;

/// Fits the level's scene to the screen, before anything is seen of it.
class LevelStage final : public Component {
public:
    Ref<Object> ground; // all that stands around the cannon
    Ref<BubbleBoardView> view;

    void OnCreated() override;
    static void Describe(Members& members);
};

} // namespace orbrush
