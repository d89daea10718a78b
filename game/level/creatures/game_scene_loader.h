#pragma once

#include "engine/object/object.h"
#include "game/core/singleton.h"

#include <map>
#include <vector>

namespace orbrush {

/// Keeps the creatures of the background, which are seen in levels only, and remembers in which levels the
/// bonus bird was hit: there it doesn't come again.
class GameSceneLoader : public ZibSingletonSafe<GameSceneLoader> {
public:
    static constexpr const char* PP_BIRD_HIT_KEY = "LevelBirdHitKey";
    static constexpr float SHOW_DELAY = 0.2f; // after a level's scene was opened

    std::vector<Ref<Object>> birds, animals, flyPath, walkPath;
    std::vector<Ref<Object>> mapLoaders, gameLoaders; // seen in scenes of the one or the other kind

    bool IsBirdHit(int levelNum) const;
    void BirdHit();
    void BirdHit(int levelNum);
    void SetActive(bool val);

    void Init() override;
    static void Describe(Members& members);

private:
    void OnSceneLoaded(Scene& scene, bool isAdded);
    void SetPosition();
    std::map<int, bool> birdHit; // by level
};

} // namespace orbrush
