#pragma once

#include "engine/object/event.h"
#include "engine/ui/selectable.h"

namespace orbrush {

class ToggleGroup;

/// On or off. Shows its mark, or another picture, while it is on.
class Toggle final : public Selectable, public IPointerClick {
public:
    Ref<Object> mark, offMark; // shown while on, and while off
    Ref<ToggleGroup> group;
    Event<bool> valueChanged;

    bool IsOn() const { return isOn; }
    void SetOn(bool on);
    void SetOnSilently(bool on); // without the event
    void Flip() { SetOn(!isOn); }

    void OnEnabled() override;
    void OnMembersChanged() override { ShowMarks(); }
    void OnPointerClick(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    friend class ToggleGroup;
    void ShowMarks();
    bool isOn = false;
};

/// Keeps one of its toggles on: those that name it in `group`.
class ToggleGroup final : public Component {
public:
    bool allowNone = false;

    Ref<Toggle> Chosen() const;
    static void Describe(Members& members);

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void Choose(Toggle& toggle); // the others go off
    bool MayGoOff(const Toggle& toggle) const { return allowNone || Chosen() != &toggle; }
    std::vector<Ref<Toggle>> toggles;
};

} // namespace orbrush
