#pragma once

#include "engine/object/object.h"

#include <functional>

namespace orbrush {

/// Shows the lit button, tells what it does, and switches Level Up on.
class LevelUpTutorial final : public Component {
public:
    // --- Set in the template
    Ref<Object> LevelUpBtnTutorial; // a hand at the button
    Ref<Object> LevelUpPopUp;       // what it is, and the free one

    void GetLevelUpData(std::function<void()> onExit);
    void OnTutorialClick();
    void OnFreeClick();

    static void Describe(Members& members);

private:
    std::function<void()> OnExit;
};

} // namespace orbrush
