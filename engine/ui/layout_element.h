#pragma once

#include "engine/ui/layout.h"

namespace orbrush {

/// Tells the row, column or grid around it what this object wants. A value below 0 leaves that to the other
/// components on the object.
class LayoutElement final : public Component {
public:
    bool ignoreLayout = false;
    float minWidth = -1, minHeight = -1;
    float preferredWidth = -1, preferredHeight = -1;
    float flexibleWidth = -1, flexibleHeight = -1;

    static void Describe(Members& members);
};

} // namespace orbrush
