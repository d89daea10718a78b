#include "game/spare/screens/scene_activator.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/services/constants.h"

namespace orbrush {
static const ComponentName<ZibSceneActivator> ZIB_SCENE_ACTIVATOR("ZibSceneActivator");

EnumNames NamesOf(LevelEnum) {
    return {{"MENU", 0}, {"MAP", 1}, {"GAME", 2}};
}

void ZibSceneActivator::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ZibSceneActivator, myLevel, content);
}

void ZibSceneActivator::OnCreated() {
    if (content.empty())
        ZibLog::Error(GetObject().name + " : Please initialized content ");
    GetObject().KeepAcrossScenes();
    App().scenes.Loaded.Add(this, &ZibSceneActivator::OnSceneLoaded);
    Show(false);
}

void ZibSceneActivator::OnSceneLoaded(Scene& scene, bool) {
    constexpr int SCENES[] = {Constants::Levels::MENU, Constants::Levels::MAP, Constants::Levels::GAME};
    Show(scene.buildIndex == SCENES[int(myLevel)]);
}

void ZibSceneActivator::Show(bool on) {
    for (const Ref<Object>& object : content)
        if (object)
            object->SetActive(on);
}

} // namespace orbrush
