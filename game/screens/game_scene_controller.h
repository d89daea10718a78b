#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class Particles;

/// The parts of a level's screen that other features reach for.
class GameSceneController : public ZibSingletonScene<GameSceneController> {
public:
    Ref<Particles> scoreParticle; // around the score, when something has arrived there
    Ref<Object> scoreObjCenter;   // where points fly to

    static void Describe(Members& members);
};

} // namespace orbrush
