#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// That store is served by BillingManager, too.
class AmazonBillingManager : public ZibSingleton<AmazonBillingManager> {};

} // namespace orbrush
