/*
 * Decides once, at the start, whether its object is active: by the player's animalOn, or active
 * when there is no user setting.
 */
#include "game/spare/level/animal_setting_visibility.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/store/setting.h"

namespace orbrush {
static const ComponentName<AnimalSettingVisibility> ANIMAL_SETTING_VISIBILITY("AnimalSettingVisibility");

void AnimalSettingVisibility::OnStarted() {
    GetObject().SetActive(!ZibSetting::HasUserSetting() || ZibSetting::Instance()->userSetting.animalOn);
}

} // namespace orbrush
