#include "tools/driver/gallery/scene_link.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<SceneLink> SCENE_LINK("SceneLink");
} // namespace

void SceneLink::Describe(Members& m) {
    Component::Describe(m);
    m.Add("scene", &SceneLink::scene);
    m.Operation("OpenScene", &SceneLink::OpenScene);
}

void SceneLink::OpenScene() {
    App().scenes.Load(scene);
}

} // namespace orbrush
