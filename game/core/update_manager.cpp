#include "game/core/update_manager.h"

#include "game/core/log.h"

namespace orbrush {
namespace {
const ComponentName<ZibUpdateManager> UPDATE_MANAGER("ZibUpdateManager");
} // namespace

void ZibUpdateManager::Init() {
    arr.fill({});
}

std::optional<int> ZibUpdateManager::Seat(Component* component, IUpdate* updater, float delay,
                                          bool ignoreTimeScale) {
    if (!HasInstance())
        return std::nullopt;
    Ref<ZibUpdateManager> manager = Instance();
    const int index = manager->GetEmptySeat();
    manager->arr[size_t(index)] = {true, updater, component, delay, ignoreTimeScale};
    return index;
}

std::optional<int> ZibUpdateManager::DeRegister(std::optional<int> index) {
    if (index && HasInstance())
        Instance()->arr[size_t(*index)].isActive = false;
    return std::nullopt;
}

int ZibUpdateManager::GetEmptySeat() {
    for (int index = 1; index < MAX_SIZE; ++index)
        if (!arr[size_t(index)].isActive)
            return index;
    ZibLog::Error("Max limit exceeded for ZibUpdateManager : " + std::to_string(MAX_SIZE));
    return 0;
}

float ZibUpdateManager::GetTime(bool ignoreTimeScale) {
    return float(ignoreTimeScale ? App().clock.realTime : App().clock.gameTime);
}

void ZibUpdateManager::OnStep() {
    for (ZibUpdateItem& seat : arr) {
        if (!seat.isActive || !seat.occupant ||
            GetTime(seat.ignoreTimeScale) - seat.lastUpdateTime <= seat.delay)
            continue;
        Guarded("the tick of " + seat.occupant->GetType().name, [&] { seat.toUpdate->ZibUpdateTick(); });
        seat.lastUpdateTime = GetTime(seat.ignoreTimeScale);
    }
}

void ZibUpdater::OnEnabled() {
    updaterId = ZibUpdateManager::Register(this, updateDelay, updateIgnoreTimeScale);
}
void ZibUpdater::OnDisabled() {
    updaterId = ZibUpdateManager::DeRegister(updaterId);
}

void ZibUpdater::SetUpdateConfig(float delay, bool ignoreTimeScale) {
    updateDelay = delay;
    updateIgnoreTimeScale = ignoreTimeScale;
}

void ZibUpdater::ZibUpdateTick() {
    if (GetObject().IsActiveInTree())
        ZibUpdate();
}

} // namespace orbrush
