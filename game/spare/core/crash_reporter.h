#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Stands for crash reports among the managers; the reports themselves are ZibFirebaseCrashlytics'.
class CrashReporter : public ZibSingleton<CrashReporter> {};

} // namespace orbrush
