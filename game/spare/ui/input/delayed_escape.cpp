/*
 * Registers itself with ZibEscape 0.3 seconds after being enabled, as a handler that does nothing,
 * and takes itself out when disabled.
 */
#include "game/spare/ui/input/delayed_escape.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<DisableZibEscapeDelayed> DISABLE_DELAYED("DisableZibEscapeDelayed");
constexpr float DELAY = 0.3f;
} // namespace

void DisableZibEscapeDelayed::OnEnabled() {
    blocking = Tween(this).After(DELAY, [this] { ZibEscape::Instance()->Add(this); }).SetRealTime();
}

void DisableZibEscapeDelayed::OnDisabled() {
    // Cancelled first, since a component disabled within the delay would otherwise still be added
    // later.
    blocking.Cancel();
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

} // namespace orbrush
