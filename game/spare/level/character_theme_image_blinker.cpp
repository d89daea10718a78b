/*
 * Points a ResourceImageBlinker at the folder with one character's pictures.
 */
#include "game/spare/level/character_theme_image_blinker.h"

#include "engine/app/application.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/gameplay_controller.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/widgets/anim_ctrl.h"
#include "game/ui/widgets/anim_name.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<CharacterThemeImageBlinker>
    CHARACTER_THEME_IMAGE_BLINKER("CharacterThemeImageBlinker");

void CharacterThemeImageBlinker::Describe(Members& m) {
    ResourceImageBlinker::Describe(m);
    m.Add("me", &CharacterThemeImageBlinker::me);
}

void CharacterThemeImageBlinker::OnEnabled() {
    // Set before the base class is enabled, so that it finds the path ready. It is built anew at
    // each enabling: a changed character takes effect then, and a path set elsewhere is
    // overwritten. The folder must bear the very name that NameOf gives.
    folderPath = "GameCharacters/" + NameOf(me) + "/Images/Normal/";
    ResourceImageBlinker::OnEnabled();
}

} // namespace orbrush
