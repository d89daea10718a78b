#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Base of the map's buttons at both sides. Who taps one doesn't want the next level's pop-up to open by
/// itself.
class CancelAutoPlayButton : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
