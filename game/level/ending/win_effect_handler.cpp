#include "game/level/ending/win_effect_handler.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {

static const ComponentName<WinEffectHandler> WIN_EFFECT_HANDLER("WinEffectHandler");

void WinEffectHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, WinEffectHandler, wonPfxs, overLayBG);
}

void WinEffectHandler::OnEnabled() {
    constexpr float DARK = 135 / 255.0f, LIGHT = 35 / 255.0f;
    const ThemeCode theme =
        SeasonalPackManager::HasInstance() ? SeasonalPackManager::Instance()->season : ThemeCode::Regular;
    overLayBG->color.a = theme == ThemeCode::Valentines ? LIGHT : DARK;
    wonPfxs.at(size_t(theme))->SetActive(true);
}

} // namespace orbrush
