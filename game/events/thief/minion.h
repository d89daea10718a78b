#pragma once

#include "game/core/updater.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/map/show_ad_popup.h"

namespace orbrush {

class Image;
class MapFigure;
class ProgressBar;

/// The thief on the map: a small chest with a mask and stubby wings.
class MinionAnimation final : public ZibUpdater {
public:
    Ref<MapFigure> figure;
    Ref<Image> look;
    Ref<Object> snore, ProgressionBarCanvas;
    Ref<ProgressBar> ProgressionSlider;
    Ref<Image> barFill; // turns red in the last minutes

    static bool IsThere();
    /// It sleeps there.
    static void Place(int level);
    /// It hops ahead to where it waits, and then the chase is on.
    static ShowAdPopup::Wait JumpToTarget(int from, int target);
    /// With what is in it, which is pending.
    static ShowAdPopup::Wait OpenCaught(const GiftReward& gift);
    static constexpr float FLIGHT = 2; // seconds
    static void FlyAway();

    /// The tap on it.
    void ShowEventInfoPopUp();

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    static Ref<MinionAnimation>& Active();
    static Ref<MinionAnimation> Make(int level);
    void Sleep(bool on);
    Routine Arrive(int target, std::shared_ptr<ShowAdPopup::Wait> isOver);
};

} // namespace orbrush
