#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Behind the last level. Only there does it answer.
class ComingSoonButton : public ZibButtonInteractable {
public:
    static Ref<Object> ShowComingSoonDialog();
    void OnClick() override;
};

} // namespace orbrush
