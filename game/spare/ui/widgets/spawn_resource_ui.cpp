/*
 * Creates an object from a resource path when its button is first clicked and shows that same
 * object on later clicks, running the base class's click handling first each time.
 */
#include "game/spare/ui/widgets/spawn_resource_ui.h"

#include "engine/app/application.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/ui/loaders/resource_loader.h"

namespace orbrush {
namespace {
const ComponentName<SpawnResourceUI> SPAWN_RESOURCE_UI("SpawnResourceUI");
} // namespace

void SpawnResourceUI::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    ORBRUSH_MEMBERS(members, SpawnResourceUI, parent, resourcePath);
}

void SpawnResourceUI::OnClick() {
    ZibButtonInteractable::OnClick();
    // Loading is put off until it is needed, and a new copy is made only if there is none or the
    // earlier one is gone.
    if (!spawnedObj)
        spawnedObj = ResourceLoader::GetObj(resourcePath).Copy(parent.Get());
    // An existing copy may have been hidden since the last click, so it is activated every time.
    if (spawnedObj)
        spawnedObj->SetActive(true);
}

/// What it showed may not be needed again for a long time.
void SpawnResourceUI::OnDestroyed() {
    App().pictures->DropUnused();
}

} // namespace orbrush
