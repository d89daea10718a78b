#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// The meters of a won level, which need something to multiply.
class MetersPage final : public Component {
public:
    Ref<Object> seats; // one for each

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
