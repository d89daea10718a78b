#include "game/screens/home_canvas.h"

#include "game/ui/popup/update_ui.h"

namespace orbrush {
namespace {
const ComponentName<HomeCanvas> HOME_CANVAS("HomeCanvas");
} // namespace

void HomeCanvas::ShowUpdateUI() {
    UpdateUI::Instance()->Show();
}

} // namespace orbrush
