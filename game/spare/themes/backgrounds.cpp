#include "game/spare/themes/backgrounds.h"

#include "engine/object/component_type.h"
#include "game/progress/global_data.h"

namespace orbrush {

static const ComponentName<ChangeBackground> CHANGE_BACKGROUND("ChangeBackground");

void ChangeBackground::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ChangeBackground, bgSprites, bg);
}

/// The first one stays for twenty levels, and the last one waits for another order.
size_t ChangeBackground::PictureOf(int level, size_t count) {
    const size_t turn = size_t(level / 10) % count;
    return turn == 0 ? 0 : turn - 1;
}

void ChangeBackground::OnStarted() {
    bg->sprite = bgSprites[PictureOf(GlobalData::Level(), bgSprites.size())];
}

} // namespace orbrush
