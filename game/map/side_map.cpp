#include "game/map/side_map.h"

#include "engine/app/application.h"

#include <vector>

namespace orbrush {
namespace {

struct OfferedMaps {
    std::vector<std::unique_ptr<SideMap>> maps;
};

SideMap* FirstThat(bool (SideMap::*test)() const) {
    for (const std::unique_ptr<SideMap>& map : App().Service<OfferedMaps>().maps)
        if ((*map.*test)())
            return map.get();
    return nullptr;
}

} // namespace

void SideMap::Offer(std::unique_ptr<SideMap> map) {
    App().Service<OfferedMaps>().maps.push_back(std::move(map));
}

SideMap* SideMap::Now() {
    SideMap* asked = FirstThat(&SideMap::IsAskedFor);
    return asked ? asked : FirstThat(&SideMap::IsOpen);
}

bool SideMap::IsShown() {
    return FirstThat(&SideMap::IsOpen) != nullptr;
}

} // namespace orbrush
