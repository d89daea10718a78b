#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// Writes on the text beside it when the VIP's next week begins, or, once it is cancelled, when it is over.
class VipTimeLeft final : public Component {
public:
    static std::string Words(); // empty for who is no VIP

    void OnEnabled() override { Write(); }
    void OnStep() override { Write(); }

private:
    void Write();
};

} // namespace orbrush
