#include "game/spare/level/theme_image_blinkers.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<CharacterThemeImageBlinker> CHARACTER_THEME_IMAGE_BLINKER("CharacterThemeImageBlinker");
const ComponentName<DragonImageBlinker> DRAGON_IMAGE_BLINKER("DragonImageBlinker");
} // namespace

void CharacterThemeImageBlinker::Describe(Members& m) {
    ResourceImageBlinker::Describe(m);
    m.Add("me", &CharacterThemeImageBlinker::me);
}

void CharacterThemeImageBlinker::OnEnabled() {
    folderPath = "GameCharacters/" + TypeOf<CharacterTheme>().Format(&me) + "/Images/Normal";
    ResourceImageBlinker::OnEnabled();
}

void DragonImageBlinker::Describe(Members& m) {
    ResourceImageBlinker::Describe(m);
    m.Add("me", &DragonImageBlinker::me);
}

void DragonImageBlinker::OnEnabled() {
    folderPath = "Dragons/" + TypeOf<EnemyTheme>().Format(&me) + "/Images/Idle";
    ResourceImageBlinker::OnEnabled();
}

} // namespace orbrush
