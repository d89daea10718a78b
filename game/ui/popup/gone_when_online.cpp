#include "game/ui/popup/gone_when_online.h"

#include "engine/object/component_type.h"
#include "game/core/net/reachability.h"
#include "game/ui/popup/plane_tweener.h"

namespace orbrush {

static const ComponentName<GoneWhenOnline> GONE_WHEN_ONLINE("GoneWhenOnline");

void GoneWhenOnline::OnCreated() {
    ZibReachability::InternetAvailable.Add(this, &GoneWhenOnline::Close);
}

void GoneWhenOnline::Close() {
    if (GetObject().IsActive())
        GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
