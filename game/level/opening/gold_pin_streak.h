#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class CanvasGroup;
class ProgressBar;

/// Stands in the place of the stars before the newest level: how many were won in a row at the first try, and
/// with which powers this one begins therefore.
class GoldPinStreak final : public Component {
public:
    Ref<Object> starParent;
    Ref<ProgressBar> filler;
    std::vector<Ref<CanvasGroup>> boosters; // the first step of the streak first
    std::vector<Ref<Object>> checks;        // of those that the player has

    void Show(bool isNewest);
    static void Describe(Members& members);
};

} // namespace orbrush
