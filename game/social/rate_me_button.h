#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

/// Leads to where the game can be rated, and makes room for something else once there is no more need to.
class RateMeButton final : public ZibButtonInteractable {
public:
    bool destroyIfRated = true;
    Ref<Object> backupObjOnDestroy;
    bool showNativePopup = false;

    void OnCreated() override;
    void OnClick() override;
    static void Describe(Members& members);
};

} // namespace orbrush
