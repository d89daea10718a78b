#pragma once

#include "game/map/level_select_controller.h"
#include "game/map/map_world.h"
#include "game/map/side_map.h"

namespace orbrush {

/// The side map of an event that the game doesn't have.
struct Reef : SideMap {
    static inline bool isAskedFor = false, isEntered = false;

    static void Offer() {
        isAskedFor = isEntered = false;
        SideMap::Offer(std::make_unique<Reef>());
    }
    int SceneIndex() const override { return 12; }
    bool IsOpen() const override { return isEntered; }
    bool IsAskedFor() const override { return isAskedFor; }
    void Enter(LevelSelectController& map) override {
        isEntered = true;
        map.LookAt(map.GetObject().GetBelow<MapWorld>()->GetObject().FindBelow("Coral")->Position().y);
    }
    void OfferLevel() override {}
};

} // namespace orbrush
