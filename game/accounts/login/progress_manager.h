#pragma once

#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"

namespace orbrush {

/// After the player has signed in, tells how far his progress has come from the service. Nobody waits for it
/// longer than some seconds.
class ZibasProgressManager : public ZibSingleton<ZibasProgressManager> {
public:
    static constexpr float TIMEOUT = 7; // seconds

    static constexpr Notice<> ShowProgress;
    static constexpr Notice<> HideProgress;
    float progress = 0; // to 1

    void Init() override;
    void OnStep() override;

private:
    static constexpr float LAST_LOOK = 0.8f, JUST_NOW = 1; // seconds
    void ShowLoadingBar();
    void DataLoaded();
    void HideLoadingBar();
    void HideAfter(float seconds);

    bool isBarVisible = false;
    double loadedAt = -JUST_NOW; // in real time
    TweenHandle timeout;
};

/// Shows it on the home screen.
class FBLoginLoading final : public Component {
public:
    Ref<Object> bar;

    void OnEnabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Show();
    void Hide();
};

} // namespace orbrush
