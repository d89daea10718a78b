#include "game/level/items/event_item.h"

#include "engine/app/application.h"

#include <utility>

namespace orbrush {
namespace {
struct JoinedItems {
    std::vector<EventItem> items;
};
} // namespace

void EventItem::Join(EventItem item) {
    App().Service<JoinedItems>().items.push_back(std::move(item));
}

const std::vector<EventItem>& EventItem::Joined() {
    return App().Service<JoinedItems>().items;
}

} // namespace orbrush
