#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Begins the level anew, once the player has confirmed it.
class RestartLevelButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
