#pragma once

#include "engine/object/component.h"
#include "engine/ui/pointer_events.h"

namespace orbrush {

/// Held for a while, it switches a tester's device on as one, or off again. For everybody else it is a text:
/// the service is asked whether they are testers by now.
class EnableTesterBtn final : public Component, public IPointerDown, public IPointerUp, public IPointerExit {
public:
    float TapDuration = 3; // seconds

    void OnPointerDown(PointerData&) override;
    void OnPointerUp(PointerData&) override { clicking = false; }
    void OnPointerExit(PointerData&) override { clicking = false; }
    void OnDisabled() override { clicking = false; }
    void OnStep() override;
    static void Describe(Members& members);

private:
    void AnswerCame();
    bool clicking = false, isAsking = false;
    float totalDownTime = 0;
};

} // namespace orbrush
