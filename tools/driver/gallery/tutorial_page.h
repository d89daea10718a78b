#pragma once

#include "engine/object/component.h"

#include <string>

namespace orbrush {

class ZibButtonInteractable;

/// Lets the tutorial overlay point at one button after the other.
class TutorialPage : public Component {
public:
    Ref<ZibButtonInteractable> small, large;

    void PointAtSmall();
    void PointAtLarge();
    static void Describe(Members& members);
};

} // namespace orbrush
