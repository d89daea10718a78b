#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

/// One call, three errands: it registers a device, tells what the player has paid, and brings the game's
/// configuration. Whatever is asked for is answered, or the game would ask again each time.
Reply SyncDevice(const Call& call);

} // namespace orbrush::service
