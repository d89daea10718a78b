#include "game/level/creatures/game_scene_loader.h"

#include "game/core/store/json_convert.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"

namespace orbrush {
namespace {

const ComponentName<GameSceneLoader> GAME_SCENE_LOADER("GameSceneLoader");

void Show(const std::vector<Ref<Object>>& group, bool on) {
    for (const Ref<Object>& object : group)
        if (object)
            object->SetActive(on);
}

} // namespace

void GameSceneLoader::Describe(Members& m) {
    Component::Describe(m);
    m.Add("birds", &GameSceneLoader::birds);
    m.Add("animals", &GameSceneLoader::animals);
    m.Add("flyPath", &GameSceneLoader::flyPath);
    m.Add("walkPath", &GameSceneLoader::walkPath);
    m.Add("mapLoaders", &GameSceneLoader::mapLoaders);
    m.Add("gameLoaders", &GameSceneLoader::gameLoaders);
}

void GameSceneLoader::Init() {
    if (!IsMe())
        return;
    SetActive(false);
    birdHit = ZibJsonConvert::DeserializeObscuredPrefs(PP_BIRD_HIT_KEY, birdHit);
    App().scenes.Loaded.Add(this, &GameSceneLoader::OnSceneLoaded);
}

void GameSceneLoader::SetActive(bool val) {
    for (const auto* group : {&flyPath, &walkPath, &birds, &animals})
        Show(*group, val);
}

void GameSceneLoader::OnSceneLoaded(Scene&, bool) {
    CancelDelays();
    SetActive(false);
    Delay(SHOW_DELAY, [this] { SetPosition(); });
    Show(mapLoaders, Constants::Levels::IsMap());
    Show(gameLoaders, Constants::Levels::IsGame());
}

void GameSceneLoader::SetPosition() {
    if (App().world.ActiveScene().buildIndex != Constants::Levels::GAME)
        return;
    GetObject().SetPosition({});
    SetActive(true);
}

bool GameSceneLoader::IsBirdHit(int levelNum) const {
    return birdHit.count(levelNum) > 0;
}

void GameSceneLoader::BirdHit() {
    BirdHit(GlobalData::Level());
}

void GameSceneLoader::BirdHit(int levelNum) {
    birdHit[levelNum] = true;
    ZibJsonConvert::SerializeObscuredPrefs(PP_BIRD_HIT_KEY, birdHit);
}

} // namespace orbrush
