#pragma once

#include "engine/ui/layout.h"

namespace orbrush {

/// Tells the row, column or grid around it what this object wants. What is below 0 is left to the others on
/// it.
class LayoutElement final : public Component {
public:
    bool ignoreLayout = false;
    float minWidth = -1, minHeight = -1;
    float preferredWidth = -1, preferredHeight = -1;
    float flexibleWidth = -1, flexibleHeight = -1;

    static void Describe(Members& members);
};

} // namespace orbrush
