#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

namespace orbrush {

/// Every ease side by side: a bubble on a track for each.
class EasesPage : public Component {
public:
    void OnStarted() override;
    static void Describe(Members& members);

private:
    void Run(Object& track, int ease);
    Ref<Object> sample; // a label and a bubble on a track
};

} // namespace orbrush
