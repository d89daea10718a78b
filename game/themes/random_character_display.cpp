#include "game/themes/random_character_display.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/themes/characters_ui.h"

namespace orbrush {

static const ComponentName<RandomCharacterThemeDisplay>
    RANDOM_CHARACTER_THEME_DISPLAY("RandomCharacterThemeDisplay");

void RandomCharacterThemeDisplay::Describe(Members& m) {
    Component::Describe(m);
    m.Add("podium", &RandomCharacterThemeDisplay::podium).Required();
}

void RandomCharacterThemeDisplay::Refresh(std::vector<ThemeItem> toDisplay) {
    displayItems = std::move(toDisplay);
    index = 0;
    sinceSwitch = 0;
    if (displayItems.empty())
        podium->ShowStranger();
    else
        podium->Show(displayItems[0], true);
}

void RandomCharacterThemeDisplay::OnStep() {
    if (displayItems.size() < 2)
        return;
    sinceSwitch += App().clock.RealStep();
    if (sinceSwitch < DELTA_SWITCH)
        return;
    sinceSwitch = 0;
    index = (index + 1) % displayItems.size();
    podium->Show(displayItems[index], false);
}

} // namespace orbrush
