#include "game/map/hide_map_ui_on_scroll.h"

#include "engine/object/component_type.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/side_map.h"
#include "game/ui/popup/tween_me.h"
#include "game/ui/touch/touch_input.h"
#include "game/ui/touch/touch_scroller.h"

#include <cmath>
#include <numeric>

namespace orbrush {
namespace {

const ComponentName<HideMapUIOnScroll> HIDE_MAP_UI_ON_SCROLL("HideMapUIOnScroll");

constexpr float LEAP = 6; // units in one tick: nobody scrolls so fast, the map has just opened

bool IsMapActive() {
    return MapUI::HasInstance() && MapUI::Instance()->IsMapUIActive();
}

/// Not one of the bars' own buttons: it would slip away from under the finger.
bool IsHoldingMap() {
    if (!ZibTouchInput::IsTouch() || !TouchScroller::Enabled())
        return false;
    const Ref<Object> held = Pointers::FindTarget(ZibTouchInput::GetTouchPosition(0)).object;
    return !held || !MapUI::HasInstance() || !held->IsBelow(MapUI::Instance()->GetObject());
}

void Move(const Ref<TweenMe>& bar, bool on) {
    if (bar)
        on ? bar->Show() : bar->Close();
}

} // namespace

void HideMapUIOnScroll::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, HideMapUIOnScroll, TopHUD, BottomHUD, LeftHUD, RightHUD);
}

void HideMapUIOnScroll::OnCreated() {
    SetUpdateConfig(FRAME_TIME, true);
    SetEnabled(!SideMap::IsShown());
}

float HideMapUIOnScroll::CameraHeight() {
    return LevelSelectController::HasInstance() ? LevelSelectController::Instance()->Height() : 0;
}

void HideMapUIOnScroll::ZibUpdate() {
    const float y = CameraHeight(), way = std::abs(y - std::exchange(prevY, y));
    const float speed = way > LEAP ? 0 : way / FRAME_TIME;
    speedQueue.push_back(speed);
    if (speedQueue.size() > MAX_QUEUE_SIZE)
        speedQueue.pop_front();

    TimeComparer = IsHoldingMap() ? TimeComparer + FRAME_TIME : 0;
    if (TimeComparer > LONG_PRESS_TIME) {
        ShowLeftRightHUD(false);
        return HideHUD();
    }
    if (speed < LOWER_THRESHOLD)
        ShowHUD();
    else if (std::accumulate(speedQueue.begin(), speedQueue.end(), 0.0f) / float(speedQueue.size()) >
             UPPER_THRESHOLD)
        HideHUD();
    ShowLeftRightHUD(IsMapActive()); // Play stays within reach
}

void HideMapUIOnScroll::Toggle(bool on) {
    if (!TopHUD || !BottomHUD || IsHUDActive == on)
        return;
    IsHUDActive = on;
    Move(TopHUD, on);
    Move(BottomHUD, on);
}

void HideMapUIOnScroll::ShowLeftRightHUD(bool isMapActive) {
    if (leftRightActive == isMapActive)
        return;
    leftRightActive = isMapActive;
    Move(LeftHUD, isMapActive);
    Move(RightHUD, isMapActive);
}

} // namespace orbrush
