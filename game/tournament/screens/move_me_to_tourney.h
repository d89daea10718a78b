#pragma once

#include "engine/object/notice.h"
#include "game/map/trophy_flight.h"

namespace orbrush {

/// New stars fly to the tournament's tab. The trophy has a TourneyTrophy.
class MoveMeToTourney : public StarTrophies {
public:
    /// For each that has set off.
    static constexpr Notice<> AnimationFinish;

    void OnStarted() override;

protected:
    bool HasNewStars() const override;
    int TakeNewStars() override;
    void Launch(Object& trophy) override;

private:
};

} // namespace orbrush
