#pragma once

#include "game/map/select_level.h"

namespace orbrush {

/// A place on a branch that gets its button when it is needed.
class LevelButtonParent : public Component {
public:
    static constexpr bool POOL_ENABLED = false;

    int ID = 0;
    Ref<SelectLevel> child;
    bool flipMe = false; // mirrored, but for the number

    void SetLevel(int id, bool activate);
    void OnCreated() override;
    static void Describe(Members& members);
};

} // namespace orbrush
