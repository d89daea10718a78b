#include "game/themes/toggle_theme_object.h"

#include "engine/object/component_type.h"
#include "game/services/seasonal_pack_manager.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ToggleThemeObject> TOGGLE_THEME_OBJECT("ToggleThemeObject");

void ToggleThemeObject::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ToggleThemeObject, theme, enableObj, disableObj, objectToGenereate, parent);
}

void ToggleThemeObject::OnCreated() {
    SeasonalPackManager::onThemeChange.Add(this, &ToggleThemeObject::Set);
    Set();
}

/// All or nothing: a season that lacks a part isn't shown.
void ToggleThemeObject::Set() {
    const bool areAllObjectsAvailable =
        objectToGenereate.empty() ||
        (parent &&
         std::ranges::all_of(objectToGenereate, [](const ObjectTemplate& thing) { return bool(thing); }));
    if (!areAllObjectsAvailable || SeasonalPackManager::Instance()->season != theme)
        return;
    for (const Ref<Object>& object : disableObj)
        if (object)
            object->SetActive(false);
    for (const Ref<Object>& object : enableObj)
        if (object)
            object->SetActive(true);
    if (std::exchange(isDressed, true)) // the season's offer changes, too
        return;
    for (const ObjectTemplate& thing : objectToGenereate)
        thing.Copy(&*parent);
}

} // namespace orbrush
