#pragma once

#include "engine/object/ref.h"

#include <memory>

namespace orbrush {

class LevelSelectController;

/// To join: the map, with a way of levels of one's own.
/// A way of levels that an event shows in the place of the map's worlds. The event offers it once, when its
/// manager begins; the map asks all of them whenever it opens.
class SideMap {
public:
    virtual ~SideMap() = default;
    /// The build index of its scene, in which there is a MapWorld.
    virtual int SceneIndex() const = 0;
    /// The player is on it.
    virtual bool IsOpen() const = 0;
    /// Or wants to go there with this visit of the map.
    virtual bool IsAskedFor() const = 0;
    /// Its scene has been loaded, and the camera can be led to where the player is.
    virtual void Enter(LevelSelectController& map) = 0;
    /// The next level's pop-up is due: LevelSelectController::OpenMaxLevelAuto.
    virtual void OfferLevel() = 0;

    static void Offer(std::unique_ptr<SideMap> map);
    /// To which the player wants to go, or else the one that is open; null on the way along the map's worlds.
    static SideMap* Now();
    static bool IsShown();
};

} // namespace orbrush
