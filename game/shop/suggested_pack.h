#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class InAppItem;

/// Frames the pack of coins that this player may want.
class SetItemPosition final : public Component {
public:
    std::vector<Ref<InAppItem>> packs;
    Ref<Object> frame;

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
