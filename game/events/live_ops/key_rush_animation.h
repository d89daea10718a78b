#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"

namespace orbrush {

class LiveOpsView;
class Skeleton;

/// The keys open the chest. Pays when its lid springs up: until then nothing has happened.
class KeyRushAnimation final : public Component {
public:
    Ref<Skeleton> skeleton;
    Ref<Object> treasure;         // from where the reward flies
    Ref<LiveOpsView> liveOpsView; // whose chest it is

    void OnEnabled() override { StartRoutine(Show()); }
    static void Describe(Members& members);

private:
    Routine Show();
};

} // namespace orbrush
