#include "game/map/pages/page_host.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<PageHost> PAGE_HOST("PageHost");
} // namespace

void PageHost::Describe(Members& m) {
    Component::Describe(m);
    m.Add("cards", &PageHost::cards).Required();
    m.Add("host", &PageHost::host).Required();
}

void PageHost::OnStep() {
    const Rect all = cards->LocalRect(), person = host->LocalRect();
    host->SetActive(cards->ToWorld({0, all.y}).y > host->ToWorld({0, person.y + person.height}).y);
}

} // namespace orbrush
