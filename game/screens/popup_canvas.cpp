#include "game/screens/popup_canvas.h"

namespace orbrush {

static const ComponentName<PopupCanvas> NAME("PopupCanvas");

} // namespace orbrush
