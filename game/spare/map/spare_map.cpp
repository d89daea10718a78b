#include "game/spare/map/spare_map.h"

#include "game/economy/unlock_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_ui.h"
#include "game/map/map_world.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/map/pages/scroll_controller.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/services/constants.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/touch/scroll_rect.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr size_t BUTTONS_AT_ONCE = 5;
constexpr float PAUSE = 0.05f; // seconds

ScrollController& Pages() {
    return *MapUI::Instance()->scrollController;
}

} // namespace

std::string SpareMap::GetSceneNameFromWorld(int world) {
    return world <= 1 || world % 2 ? "MapWorld001" : "MapWorld002";
}

Routine SpareMap::InitLevelCor(Ref<MapWorld> world, bool val) {
    if (world->content)
        world->content->SetActive(val);
    if (!val || world->initialized)
        co_return;
    for (size_t i = 0; i < world->levels.size(); ++i) {
        if (i % BUTTONS_AT_ONCE == 0)
            co_await RealSeconds(PAUSE);
        world->levels[i]->SetLevel(world->minLevel + int(i));
    }
    world->initialized = true;
}

bool SpareMap::IsWorth(const MapWorld& world) {
    const int unlocked = LevelSelectController::NewUnlockedLevel();
    if (unlocked < 1)
        return UnlockManager::HasInstance() && world.Contains(UnlockManager::MaxLevelUnlocked());
    return world.Contains(unlocked) || world.Contains(unlocked - 1);
}

bool SpareMap::HeightComparer(const Ref<SelectLevel>& x, const Ref<SelectLevel>& y) {
    return x->GetObject().Position().y < y->GetObject().Position().y;
}

void SpareMap::SetMaxCamByLevel(const Ref<SelectLevel>& button, bool setMaxCamByWorld) {
    using Map = LevelSelectController;
    if (setMaxCamByWorld)
        Map::Instance()->SetMaxCam();
    else if (button)
        Map::MaxCam() = button->GetObject().Position().y +
                        ZibUILib::LerpResolution(Map::IPAD_GAP, Map::IPHONE_GAP) + Map::CAM_Y_OFFSET +
                        (button->ID == Map::MAXLEVEL ? Map::COMING_SOON_GAP : 0);
}

void SpareMap::GoToPanel(int newIndex, bool updateScrollButton, std::function<void(int)> callback) {
    if (!Pages().IsTweening)
        Pages().ForceGoToPanel(newIndex, std::move(callback));
    if (updateScrollButton)
        UpdateScrollButton(newIndex);
}

void SpareMap::SwipePanel(int dir) {
    const std::vector<Ref<Object>>& pages = Pages().childContentRect;
    const int last = int(pages.size()) - 1;
    int next = Pages().MoveIndex.value_or(Pages().currentIndex) + dir;
    while (next > 0 && next < last && !pages[size_t(next)]->IsActive())
        next += dir;
    GoToPanel(std::clamp(next, 0, last));
}

void SpareMap::UpdateScrollButton(int index) {
    Pages().scrollButtonGroup()->OnPanelButtonClicked(index, false);
}

void SpareMap::EnableScroll(bool enable) {
    Pages().scrollRect->SetEnabled(enable);
    Pages().scrollButtonGroup()->EnableButton(enable);
}

void SpareMap::EnableRayCastBlocker(bool enable) {
    if (const Ref<Object>& blocker = ShowAdPopup::Instance()->rayCastBlocker)
        blocker->SetActive(enable);
}

bool SpareMap::GetIsPopUpOpen() {
    return ShowAdPopup::IsPopUpOpen();
}
void SpareMap::SetIsPopUpOpen(bool open) {
    ShowAdPopup::IsPopUpOpen() = open;
}

bool SpareMap::IgnoreClick() {
    return Constants::Levels::IsMap();
}

} // namespace orbrush
