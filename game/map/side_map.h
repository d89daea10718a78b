#pragma once

#include "engine/object/ref.h"

#include <memory>

namespace orbrush {

class LevelSelectController;
class MapWorld;

/// A way of levels that an event shows in the place of the map's worlds. The event offers it once, when its
/// manager begins; the map asks it whenever it opens.
class SideMap {
public:
    virtual ~SideMap() = default;
    /// The player is on it.
    virtual bool IsOpen() const = 0;
    /// Or wants to go there with this visit of the map.
    virtual bool IsAskedFor() const = 0;
    /// Its scene has been loaded, and the camera can be led to where the player is.
    virtual void Enter(LevelSelectController& map) = 0;
    /// The next level's pop-up is due.
    virtual void OfferLevel() = 0;

    static void Offer(std::unique_ptr<SideMap> map);
    /// None when no event has one.
    static SideMap* Offered();
    static bool IsShown() { return Offered() && Offered()->IsOpen(); }
};

} // namespace orbrush
