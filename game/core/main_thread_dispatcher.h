#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Brings work from other threads to the main one, where all of the game's state lives: one action every
/// 0.1 s of real time, in the order in which they came.
class ZibMainThreadDispatcher : public ZibSingleton<ZibMainThreadDispatcher> {
public:
    // From any thread, without an Instance().
    static bool IsMainThread();
    static void Enqueue(std::function<void()> action);
    static void Enqueue(Routine routine);

    void Init() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    double lastCheck = 0;
};

} // namespace orbrush
