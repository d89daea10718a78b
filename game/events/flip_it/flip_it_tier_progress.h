#pragma once

#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class LayoutElement;
class ZibText;

/// One place of the ladder.
class FlipItTier final : public Component {
public:
    Ref<ZibText> tierNum;
    Ref<LayoutElement> layoutElement;
    Ref<Object> finished, current, upcoming;

    void SetTier(int tier, int currentTier);
    static void Describe(Members& members);
};

/// The ladder up to the grand prize. The place that is played stays in sight.
class FlipItTierProgress final : public Component {
public:
    Ref<Object> tierItem; // copied for each
    Ref<Object> parent;

    void ShowProgress(int currentTier);
    static void Describe(Members& members);

private:
    std::vector<Ref<FlipItTier>> flipItTiers;
};

} // namespace orbrush
