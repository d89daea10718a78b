#pragma once

#include <cstdint>

namespace orbrush::service {

constexpr int64_t MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR; // seconds

} // namespace orbrush::service
