#pragma once

#include "tests/support/service_fixture.h"

namespace orbrush {

/// Fills a service as if so many had played there for a while: twenty in each clan, and nine in ten of them
/// in the tournament 2026-W19.
void Populate(const TestService& service, int accounts);

} // namespace orbrush
