/*
 * Gives a particle effect and, by its flags, other drawable things below the object one sorting
 * layer and order, once, at the start. What is added below later keeps its own. After that it only
 * acts in OnStep, which can drive the one effect in myPs by the real clock.
 */
#include "game/ui/effects/particle_sorting.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<SetParticleSortingLayer> SET_PARTICLE_SORTING_LAYER("SetParticleSortingLayer");

bool IsOfCanvas(const Graphic& graphic) {
    return graphic.As<Image>() || graphic.As<Text>();
}
} // namespace

void SetParticleSortingLayer::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, SetParticleSortingLayer, sortingLayerName, sortingOrder, setAllChildRenderer,
                    setAllChildPs, ignoreTimeScale, myPs);
}

void SetParticleSortingLayer::Set(Graphic& r) const {
    r.sortingLayer = sortingLayerName;
    r.order = sortingOrder;
}

void SetParticleSortingLayer::OnStarted() {
    // An effect that was set beforehand is kept; otherwise one is looked up, and OnStep drives
    // this same one.
    if (!myPs)
        myPs = GetObject().GetBelow<Particles>();
    if (myPs)
        Set(*myPs);
    // Images and Texts are passed over, so they keep their own layer and order.
    if (setAllChildRenderer)
        for (const Ref<Graphic>& renderer : GetObject().GetAllBelow<Graphic>())
            if (!IsOfCanvas(*renderer))
                Set(*renderer);
    if (setAllChildPs)
        for (const Ref<Particles>& effect : GetObject().GetAllBelow<Particles>())
            Set(*effect);
}

void SetParticleSortingLayer::OnStep() {
    if (ignoreTimeScale && myPs)
        myPs->Simulate(App().clock.RealStep());
}

} // namespace orbrush
