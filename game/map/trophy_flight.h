#pragma once

#include "game/core/asset_bundle_manager.h"

#include <functional>
#include <vector>

namespace orbrush {

/// How a trophy flies to the button of an event: it grows, sets off in a bow, and leaves an effect where it
/// arrives.
struct TrophyFlight {
    static constexpr float EFFECT_TIME = 0.3f; // seconds

    float growth = 1, growTime = 0; // to so many times a size
    float delay = 0, travelTime = 1, closeTime = 0;
    Vec3 manipulate; // bends the way: from where it comes to the button
    ObjectTemplate effect;

    void Launch(Object& trophy, Vec3 size, Ref<Object> destination,
                std::function<void()> onComplete = nullptr) const;
};

/// When the map opens after a level that has earned new stars: a trophy for each flies from that level to an
/// event.
class StarTrophies : public Component {
public:
    Ref<Object> Destination; // the event's button
    ObjectTemplate ToSpawn;  // a trophy
    bool isAwaited = false;  // the next level's pop-up opens when all have arrived

    void OnStarted() override;
    static void Describe(Members& members);

protected:
    virtual bool HasNewStars() const = 0;
    /// How many; then there are none any more.
    virtual int TakeNewStars() = 0;
    virtual void Launch(Object& trophy) = 0;

private:
    static bool AreToBeSeen();
    Routine ShowTrophies();
    std::vector<Ref<Object>> SetTrophy(int count) const;
    Routine MakeStars(std::vector<Ref<Object>> trophies);
};

} // namespace orbrush
