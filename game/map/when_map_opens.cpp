#include "game/map/when_map_opens.h"

#include "engine/app/application.h"
#include "game/services/constants.h"

namespace orbrush {

void WhenMapOpens(Tracked* owner, std::function<void()> call) {
    App().scenes.Loaded.Add(owner, [call = std::move(call)](Scene& scene, bool) {
        if (scene.buildIndex == Constants::Levels::MAP)
            call();
    });
}

} // namespace orbrush
