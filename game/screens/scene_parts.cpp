#include "game/screens/scene_parts.h"

#include "engine/draw/image.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/log.h"
#include "game/services/constants.h"
#include "game/services/seasonal_pack_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ZibSceneActivator> ZIB_SCENE_ACTIVATOR("ZibSceneActivator");
const ComponentName<LoadFromAssetBundle> LOAD_FROM_ASSET_BUNDLE("LoadFromAssetBundle");
} // namespace

EnumNames NamesOf(LevelEnum) {
    return {{"MENU", 0}, {"MAP", 1}, {"GAME", 2}};
}

void ZibSceneActivator::Describe(Members& m) {
    Component::Describe(m);
    m.Add("myLevel", &ZibSceneActivator::myLevel);
    m.Add("content", &ZibSceneActivator::content);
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

void LoadFromAssetBundle::Describe(Members& m) {
    Component::Describe(m);
    m.Add("fileName", &LoadFromAssetBundle::fileName);
}

void LoadFromAssetBundle::OnStarted() {
    std::string season = TypeOf<ThemeCode>().Format(&SeasonalPackManager::Instance()->season);
    std::ranges::transform(season, season.begin(),
                           [](unsigned char letter) { return char(std::tolower(letter)); });
    if (const Picture picture = ZibAssetBundleManager::Instance()->GetSprite(fileName, season))
        GetObject().Get<Image>()->sprite = picture;
}

} // namespace orbrush
