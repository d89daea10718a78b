#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <vector>

namespace orbrush {

/// Who may draw the player's eye to itself, the most pressing one first.
enum class MapCall { LastHour, Slot, Own, Profile, Tab, Folded };

/// One thing on the map calls at a time: a white ring behind it, and three small hops. After three calls it
/// rests until the next visit, and the next one has its turn. Whoever can't be pressed now doesn't call, so
/// nothing does below a pop-up; nor while the player's icon has a way to go.
class MapCalls : public ZibSingletonScene<MapCalls> {
public:
    static constexpr float PAUSE = 4; // seconds
    static constexpr int TIMES = 3;

    /// Within a kind, who was offered first goes first.
    void Offer(MapCall call, Ref<Object> thing, std::function<bool()> wants);
    /// Something else on the map moves to be noticed; calls wait that long.
    void Rest(float seconds);

    void OnStarted() override;

private:
    struct Caller {
        MapCall call;
        Ref<Object> thing;
        std::function<bool()> wants;
        int calls = 0;
        bool IsReady() const;
    };

    Routine TakeTurns();
    static bool IsQuiet();
    static void Call(Object& thing);

    std::vector<Caller> callers;
    double restsUntil = 0;
};

} // namespace orbrush
