#pragma once

#include "game/core/singleton.h"
#include "game/ui/input/button.h"

#include <optional>

namespace orbrush {

class MapButtonState;

/// Base of the live events' buttons on the map. Override ZibUpdate, which is called once a second while the
/// button is active, to keep its time or counter right, and OnClick to open the event.
class MapEventButton : public ZibButtonInteractable, public IUpdate {
public:
    Ref<MapButtonState> state; // what is written on it; none on a card
    int UnlockLevel = 0;

    void SetUnlockLevel(int unlockLevel) { UnlockLevel = unlockLevel; }
    bool IgnoreClick() const;
    virtual void ZibUpdate() {}
    /// Shows it or hides it, and says which.
    bool ShowWhile(bool isLive);

    void OnStarted() override;
    void OnDestroyed() override;

private:
    void ZibUpdateTick() final;
    std::optional<int> updaterId;
};

/// Shows and hides the events' buttons. The map's room makes place for what is shown.
class MapEventButtonHandler : public ZibSingletonScene<MapEventButtonHandler> {
public:
    bool CanShowButtonBeforeUnlock() const;
    void ShowBtn(Ref<MapEventButton> btn, Ref<Object> toShow);
    void HideBtn(Ref<MapEventButton> btn, Ref<Object> toShow);
};

} // namespace orbrush
