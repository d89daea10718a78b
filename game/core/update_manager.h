#pragma once

#include "game/core/singleton.h"

#include <array>
#include <limits>
#include <optional>

namespace orbrush {

/// One place in the table of what is ticked.
struct ZibUpdateItem {
    bool isActive = false;
    IUpdate* toUpdate = nullptr;
    Ref<Component> occupant; // tells when it is gone
    float delay = 0;
    bool ignoreTimeScale = false;
    float lastUpdateTime = std::numeric_limits<float>::lowest();
};

/// Ticks slow things: each seat at its own interval, on real or on game time.
class ZibUpdateManager : public ZibSingleton<ZibUpdateManager> {
public:
    static constexpr int MAX_SIZE = 1000;

    /// The seat, or none when no manager exists: one must stand in the first scene.
    template <class T> static std::optional<int> Register(T* updater, float delay, bool ignoreTimeScale) {
        return Seat(updater, updater, delay, ignoreTimeScale);
    }
    /// Gives none, for the caller to store as its seat.
    static std::optional<int> DeRegister(std::optional<int> index);
    static float GetTime(bool ignoreTimeScale);

    void Init() override;
    void OnStep() override;

private:
    static std::optional<int> Seat(Component* component, IUpdate* updater, float delay, bool ignoreTimeScale);
    int GetEmptySeat();

    std::array<ZibUpdateItem, MAX_SIZE> arr; // seat 0 is for those who find no other
};

} // namespace orbrush
