#pragma once

#include "engine/base/vector.h"
#include "game/core/singleton.h"
#include "game/core/updater.h"

#include <optional>

namespace orbrush {

class MapButtonState;
class PlaneTweener;
class ProgressBar;
class ZibText;

/// The event in the map's slot.
class CoinBonanzaEventOverlay final : public ZibUpdater {
public:
    Ref<MapButtonState> state;
    Ref<Object> goVipAccess; // VIPs get more

    /// From where coins fly, while the event is in the slot.
    static std::optional<Vec3> CoinPlace();
    void OnButtonClick();

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void UpdateCoinsCount(float seconds);
};

/// Explains the event.
class CoinBonanzaPopUp final : public ZibUpdater {
public:
    Ref<ZibText> timerText, progressText;
    Ref<ProgressBar> progressBarController;
    Ref<PlaneTweener> planeTweener;

    void OnPlayBtnClick();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    bool isOver = false;
};

} // namespace orbrush
