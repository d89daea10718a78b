#include "game/map/pages/page_host.h"

#include "engine/object/component_type.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<PageHost> PAGE_HOST("PageHost");
} // namespace

void PageHost::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, PageHost, cards, host, list, gap);
    ORBRUSH_MEMBERS(m, PageHost, least, above);
}

void PageHost::OnStep() {
    const Rect seen = list->LocalRect(), person = host->LocalRect();
    const float headOfHost = list->ToLocal(host->ToWorld({0, person.y + person.height})).y;
    const float room = seen.y + seen.height - headOfHost - cards->LocalRect().height;
    host->SetActive(room > least);
    gap->SetSize({0, std::max(least, room * above)});
}

} // namespace orbrush
