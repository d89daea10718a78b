#pragma once

#include "engine/object/component.h"

#include <vector>

namespace orbrush {

class Booster;
class ProgressBar;

/// Before the newest level: how far the streak of gold pins is, and the boosters that it brings there.
class GoldPinRushPanel final : public Component {
public:
    std::vector<Ref<Booster>> boosters; // a step of the streak each
    Ref<ProgressBar> filler;            // from 0 to their number

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Fill(float steps);
};

} // namespace orbrush
