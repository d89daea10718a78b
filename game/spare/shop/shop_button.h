#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Opens the shop over whatever is there.
class ShopButton final : public ZibButtonInteractable {
public:
    void OnClick() override;
};

} // namespace orbrush
