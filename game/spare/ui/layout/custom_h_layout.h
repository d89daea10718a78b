#pragma once

#include "engine/ui/row_layout.h"

namespace orbrush {

/// A row that can run from right to left (`reverse="true"`). The scale of its children does not count.
class CustomHLayout : public RowLayout {};

} // namespace orbrush
