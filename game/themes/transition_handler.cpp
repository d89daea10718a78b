#include "game/themes/transition_handler.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {

static const ComponentName<TransitionHandler> TRANSITION_HANDLER("TransitionHandler");

void TransitionHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TransitionHandler, flakes, regularNames, christmasNames, valenTinesNames, easterNames,
                     halloweenNames);
}

void TransitionHandler::OnStarted() {
    SeasonalPackManager::onThemeChange.Add(this, &TransitionHandler::Dress);
    Dress();
}

const std::vector<std::string>& TransitionHandler::NamesFor(ThemeCode season) const {
    switch (season) {
    case ThemeCode::Christmas:
        return christmasNames;
    case ThemeCode::Valentines:
        return valenTinesNames;
    case ThemeCode::Easter:
        return easterNames;
    case ThemeCode::Halloween:
        return halloweenNames;
    default:
        return regularNames;
    }
}

void TransitionHandler::Dress() {
    if (!SeasonalPackManager::HasInstance()) // the clouds are there before it, and it tells its first season,
                                             // too
        return;
    const std::vector<std::string>& names = NamesFor(SeasonalPackManager::Instance()->season);
    for (size_t i = 0; i < flakes.size(); ++i)
        flakes[i]->sprite = App().pictures->Find(names[i % names.size()]);
}

} // namespace orbrush
