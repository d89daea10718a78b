#pragma once

#include "game/map/trophy_flight.h"

namespace orbrush {

/// New stars fly to the star duel.
class MoveMeToDuel : public StarTrophies {
public:
    ObjectTemplate StarDuelVfx, GoldPinDuelVfx; // where they arrive, by the kind of duel
    Vec3 Manipulate;
    float Delay = 0, TravelTime = 1, CloseTime = 0.1f;

    static void Describe(Members& members);

protected:
    bool HasNewStars() const override;
    int TakeNewStars() override;
    void Launch(Object& trophy) override;
};

} // namespace orbrush
