#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/object/object.h"

namespace orbrush {

class Graphic;
class Particles;

/// Lifts an effect above what it would hide behind.
class SetParticleSortingLayer final : public Component {
public:
    SortingLayer sortingLayerName{"ParticleEffects"};
    int sortingOrder = 1;
    bool setAllChildRenderer = true; // also pictures, lines and characters of the world
    bool setAllChildPs = false;
    bool ignoreTimeScale = false; // goes on while the game is stopped
    Ref<Particles> myPs;

    void Set(Graphic& r) const;

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
