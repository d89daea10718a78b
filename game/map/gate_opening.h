#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class Animator;
class ClipPlayer;
class PrefabSpawner;
class ZibAudioSource;

/// A gate across the road, where a region of the map ends. It is closed until the next region's first level
/// has been won, opens once before the player's eyes, and stands open from then on: first a light, then the
/// doors, then what was behind them.
class GateOpening : public Component {
public:
    static constexpr float OPEN_TIME = 2, LIGHT_MAGIC_TIME = 1.2f; // seconds

    Ref<PrefabSpawner> lightSpawner, childSpawner;
    Ref<ZibAudioSource> unlock, opening;
    Ref<Animator> gate;   // "Closed", "Opening", "Open"
    Ref<ClipPlayer> lock; // shakes when asked to

    /// Closes the end of that region, or stands open.
    void SetRegion(int region);
    /// Who looks at another page meanwhile sees it from the beginning when they come back.
    void Open();
    bool IsOpen() const { return state == State::Open; }

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    enum class State { Closed, Opening, Open };
    void ShowState();
    Routine OpenDoors();

    State state = State::Closed;
};

} // namespace orbrush
