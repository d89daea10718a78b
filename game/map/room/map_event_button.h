#pragma once

#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <optional>

namespace orbrush {

class MapButtonState;

/// Base of the live events' buttons on the map. Override ZibUpdate, which is called once a second while the
/// button is active, to keep its time or counter right, and OnClick to open the event. A hidden button isn't
/// called, so it comes back by MapButton::isLive, or when a signal of its event has it call ShowWhile.
class MapEventButton : public ZibButtonInteractable, public IUpdate {
public:
    Ref<MapButtonState> state; // what is written on it; none on a card
    int UnlockLevel = 0;

    void SetUnlockLevel(int unlockLevel) { UnlockLevel = unlockLevel; }
    virtual void ZibUpdate() {}
    /// Shows it or hides it, and says which.
    bool ShowWhile(bool isLive);

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void ZibUpdateTick() final;
    std::optional<int> updaterId;
};

} // namespace orbrush
