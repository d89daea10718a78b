#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class Scene;

/// Renews the second copy of the saved game while one plays: a session may be long, and the first one begins
/// without any.
class SavesCopy : public ZibSingleton<SavesCopy> {
public:
    static constexpr double GAP = 60; // seconds

    void Init() override;

private:
    void OnSceneLoaded(Scene& scene, bool isAdded);

    double copiedAt = 0; // in real time; each start makes one
};

} // namespace orbrush
