/*
 * Registers CustomHLayout under its name; its behaviour comes from RowLayout.
 */
#include "game/spare/ui/layout/custom_h_layout.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<CustomHLayout> CUSTOM_H_LAYOUT("CustomHLayout");

} // namespace orbrush
