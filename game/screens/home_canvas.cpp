#include "game/screens/home_canvas.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<HomeCanvas> HOME_CANVAS("HomeCanvas");
} // namespace

void HomeCanvas::ShowUpdateUI() {}

} // namespace orbrush
