#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// One step of several: hands the highlight on to the next.
class TutorialHelperPanel : public Component {
public:
    Ref<Object> NextHighlight;

    void EnableTutorial(Ref<Object> nextHighlight);
    void DisableHighlighting();
    static void Describe(Members& members);
};

} // namespace orbrush
