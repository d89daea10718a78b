#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Keeps what stands in it away from the rounded corners of tall phones; reversed, it reaches out to them.
class iPhoneXContainer : public Component {
public:
    bool reverse = false;
    void OnCreated() override;
    void OnScreenResized() override { OnCreated(); }
    static void Describe(Members& members);
};

} // namespace orbrush
