#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class PreferenceStore;
class Scene;

/// With each new scene, what was won in the last one is put where no power cut can take it. Now and then the
/// second copy of the saved game is renewed, too: a session may be long, and the first one begins without
/// any.
class SavesCopy : public ZibSingleton<SavesCopy> {
public:
    static constexpr double GAP = 20; // seconds

    void Init() override;
    void OnStep() override;

private:
    void OnSceneLoaded(Scene& scene, bool isAdded);
    void Secure(PreferenceStore& store);

    bool isHalfDone = false, isCopying = false;
    double copiedAt = 0; // in real time; each start makes one
};

} // namespace orbrush
