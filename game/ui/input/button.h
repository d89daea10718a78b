#pragma once

#include "engine/ui/button.h"
#include "game/ui/input/escape.h"

#include <functional>
#include <vector>

namespace orbrush {

/// The game's part of a button: stands beside the engine's, makes the click heard and runs what was added.
/// Derive from it, or from one of the kinds of this file, for a button with a task of its own.
class ZibButtonBase : public Component {
public:
    using Action = std::function<void()>;

    /// Call the base's first.
    virtual void OnClick();
    /// Gives the number by which RemoveOnClick knows the action; 0 for an empty one.
    int AddOnClick(Action toAct);
    void RemoveOnClick(int action);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    Ref<Button> button;

private:
    struct AddedAction {
        int number;
        Action run;
    };
    std::vector<AddedAction> dynamicActions;
    int lastAction = 0;
};

/// One tap is one click: for a moment after it the button takes no other.
class ZibButtonInteractable : public ZibButtonBase {
public:
    float time = 0.5f; // seconds of real time

    bool IsInteractable() const { return button && button->IsInteractable(); }
    void SetInteractable(bool on);
    /// As if it had been tapped.
    void FireClick();
    void OnClick() override;

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// A button that the back key presses, too: the cross of a pop-up, the arrow that leads back.
class ZibEscapeButton : public ZibButtonInteractable, public IEscape {
public:
    void Escaped() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace orbrush
