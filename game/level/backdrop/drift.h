#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// Something that moves behind a level, again and again: a cloud, a boat, a butterfly, geese that pass now
/// and then.
///
///     <Drift way="1200 0" seconds="90" smooth.../>               a cloud: across, then anew from the other side
///     <Drift way="700 0" seconds="40" back="true" turns="true"/> a fish: there and back, facing the way it swims
class Drift final : public Component {
public:
    Vec2 way;           // from where it stands, in its parent's units
    float seconds = 10; // for the way
    bool back = false;  // returns, in place of starting anew
    bool turns = false; // is mirrored while it returns
    float rest = 0;     // seconds between two passes, in which it can't be seen
    float start = 0;    // part of the whole that has passed at the beginning, 0 to 1

    Vec2 bob; // how far it sways to both sides of its way
    float bobSeconds = 4;
    float rock = 0; // degrees to both sides
    float rockSeconds = 3;
    float spin = 0; // degrees a second
    float flap = 1; // the least part of its width, as wings close
    float flapSeconds = 0.4f;

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    bool isPlaced = false;
    Vec3 place, angles, scale;
};

} // namespace orbrush
