#include "game/map/side_map.h"

#include "engine/app/application.h"

namespace orbrush {
namespace {
struct OfferedMap {
    std::unique_ptr<SideMap> map;
};
} // namespace

void SideMap::Offer(std::unique_ptr<SideMap> map) {
    App().Service<OfferedMap>().map = std::move(map);
}

SideMap* SideMap::Offered() {
    return App().Service<OfferedMap>().map.get();
}

} // namespace orbrush
