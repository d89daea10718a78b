#include "game/events/thief/minion.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/ui/progress_bar.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/events/thief/catch_the_thief_controller.h"
#include "game/events/thief/thief_pop_up.h"
#include "game/map/map_figure.h"
#include "game/ui/touch/touch_scroller.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MinionAnimation> MINION("MinionAnimation");

} // namespace

void MinionAnimation::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MinionAnimation, figure, look, snore, ProgressionBarCanvas, ProgressionSlider,
                     barFill);
    m.Operation("ShowEventInfoPopUp", &MinionAnimation::ShowEventInfoPopUp);
}

Ref<MinionAnimation>& MinionAnimation::Active() {
    struct State {
        Ref<MinionAnimation> minion;
    };
    return App().Service<State>().minion;
}

bool MinionAnimation::IsThere() {
    return bool(Active());
}

Ref<MinionAnimation> MinionAnimation::Make(int level) {
    if (!Active())
        Active() = MapFigure::Make("thief/Thief", level)->GetObject().Get<MinionAnimation>();
    Active()->figure->StandOn(level);
    return Active();
}

void MinionAnimation::Place(int level) {
    Make(level)->Sleep(true);
}

void MinionAnimation::Sleep(bool on) {
    look->sprite = App().pictures->Find(on ? "events/thief/asleep" : "events/thief/awake");
    snore->SetActive(on);
    ProgressionBarCanvas->SetActive(on);
    ZibUpdate();
}

/// How far the player is; now and then it peeks out.
void MinionAnimation::ZibUpdate() {
    if (!snore->IsActive() || !Chase().IsEventLive())
        return;
    const int way = std::max(1, Chase().GetTargetLevel() - Chase().GetStartingLevel());
    ProgressionSlider->SetValue(float(Chase().GetTotalLevelsCompleted()) / float(way));
    const bool isLate = Chase().GetRemainingTime() < CatchTheThiefController::LAST_MINUTES;
    barFill->sprite = App().pictures->Find(isLate ? "events/thief/bar_fill_late" : "ui/progress_fill_green");
    const bool isPeeking = App().random.Unit() < 0.06f;
    look->sprite = App().pictures->Find(isPeeking ? "events/thief/peeking" : "events/thief/asleep");
}

// --- What it does

ShowAdPopup::Wait MinionAnimation::JumpToTarget(int from, int target) {
    const Ref<MinionAnimation> minion = Make(from + 1); // where the player's pin doesn't hide it
    minion->Sleep(false);
    const auto isOver = std::make_shared<ShowAdPopup::Wait>();
    minion->StartRoutine(minion->Arrive(target, isOver));
    return [minion, isOver] { return !minion || (*isOver && (*isOver)()); };
}

Routine MinionAnimation::Arrive(int target, std::shared_ptr<ShowAdPopup::Wait> isOver) {
    constexpr float LOOK_AROUND = 1.3f, FALL_ASLEEP = 1;
    co_await Seconds(LOOK_AROUND);
    bool isThere = false;
    figure->HopTo(target, [&isThere] { isThere = true; });
    co_await Until([&isThere] { return isThere; });
    Sleep(true);
    co_await Seconds(FALL_ASLEEP);
    co_await Until(TouchScroller::Enabled); // the player may have opened something meanwhile
    *isOver = ThiefPopUp::Open(ThiefPopUp::View::Start);
}

ShowAdPopup::Wait MinionAnimation::OpenCaught(const GiftReward& gift) {
    if (Active())
        Active()->GetObject().Destroy();
    const Ref<RewardChest> chest = RewardChest::Open(*ShowAdPopup::Instance()->UIParent, "events/thief/awake",
                                                     "events/thief/caught", {gift});
    return [chest] { return !chest; };
}

/// Over the hill, with a wave.
void MinionAnimation::FlyAway() {
    constexpr float WAKE_UP = 0.4f;
    const Ref<MinionAnimation> minion = Active();
    Active() = nullptr;
    minion->Sleep(false);
    Object& body = minion->look->GetObject();
    Tween(body)
        .MoveLocal(body.LocalPosition() + Vec3(500, 900, 0), FLIGHT - WAKE_UP)
        .SetEase(Ease::InQuad)
        .SetDelay(WAKE_UP);
    minion->GetObject().Destroy(FLIGHT);
}

void MinionAnimation::ShowEventInfoPopUp() {
    if (Chase().State() == CatchTheThiefController::ThiefState::Idle)
        ThiefPopUp::Open(ThiefPopUp::View::Info);
}

} // namespace orbrush
