#pragma once

#include "engine/object/routine.h"
#include "game/map/level_select_controller.h"
#include "game/map/side_map.h"

namespace orbrush {

/// What the map asks of the love tale while it shows it in the place of its worlds.
class LoveTaleMap : public SideMap {
public:
    int SceneIndex() const override;
    bool IsOpen() const override;
    bool IsAskedFor() const override;
    void Enter(LevelSelectController& map) override;
    void OfferLevel() override;

private:
    static Routine LookAtLevel(Ref<LevelSelectController> map);
};

} // namespace orbrush
