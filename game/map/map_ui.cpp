#include "game/map/map_ui.h"

#include "engine/draw/canvas.h"
#include "engine/motion/animator/clip_player.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/map/pages/scroll_controller.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {

const ComponentName<MapUI> MAP_UI("MapUI");

constexpr float BEFORE_PANEL = 0.1f;

struct ScreenNotices {
    std::optional<MapScreen> overrideScreenId;
};

} // namespace

void MapUI::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MapUI, scrollButtonGroup, scrollController);
    ORBRUSH_MEMBERS(members, MapUI, playButton, crossPromoButton, topCoinUi, topStarUI, topProfileUI);
    members.Add("mapUICanvas", &MapUI::mapUICanvas).Required();
    ORBRUSH_MEMBERS(members, MapUI, escapeButton, storeParent);
    members.Operation("ShowPanel", &MapUI::ShowPanel);
    members.Operation("ShowMap", &MapUI::ShowMap);
}

std::optional<MapScreen>& MapUI::OverrideScreenId() {
    return App().Service<ScreenNotices>().overrideScreenId;
}

void MapUI::OnStarted() {
    scrollButtonGroup->onButtonClicked.Add(this, &MapUI::OnTabChosen);
    scrollController->aboutToReachNewPanel.Add(this, &MapUI::OnAboutToReach);
    scrollController->onRechedNewPanel.Add(this, &MapUI::OnReached);
    if (PopupCanvas::HasInstance())
        PopupCanvas::Instance()->storePage = {
            .open = [this](const std::string& source) { OpenCoinPurchasePanel(source); },
            .leave = [this] { ShowMap(); }};
    Delay(BEFORE_PANEL, [this] { ShowPanel(std::exchange(OverrideScreenId(), {}).value_or(Screen::MAP)); });
}

/// The next level may have to wait for the map's greeting: the button shows that it has not forgotten.
void MapUI::OnStep() {
    const Ref<ClipPlayer> beat = playButton ? playButton->GetObject().Get<ClipPlayer>() : nullptr;
    const bool isAwaited = LevelSelectController::NeedShowPlayDialog();
    if (beat && beat->IsPlaying() != isAwaited)
        isAwaited ? beat->Play() : beat->Stop();
}

void MapUI::OnDestroyed() {
    if (PopupCanvas::HasInstance()) {
        PopupCanvas::Instance()->storePage.reset();
        PopupCanvas::Instance()->HideStoreUI();
    }
    ZibSingletonScene::OnDestroyed();
}

void MapUI::OpenCoinPurchasePanel(const std::string& source) {
    if (LevelSelectController::IsPlayerGreeted()) // else it may be the greeting that leads here
        LevelSelectController::CancelAutoPlay();
    ShowPanel(Screen::STORE);
    PopupCanvas::Instance()->ShowStoreUI(source, storeParent);
}

void MapUI::ShowPanel(Screen screen) {
    scrollButtonGroup->ShowPanel(screen);
}

void MapUI::OnMap(std::function<void()> open) {
    if (IsMapUIActive())
        return open();
    ShowMap();
    Delay(ScrollController::MOVE_TIME + 2 * Clock::STEP, std::move(open));
}

void MapUI::OnTabChosen(int index) {
    selectedScreen = Screen(index);
    const bool isMap = selectedScreen == Screen::MAP;
    ShowMapParts(isMap);
    isMap ? DisableBackButtonForMap() : EnableBackButtonForMap();
    if (!isMap) {
        HandleLayerOfCanvas(true);
        LevelSelectController::EnableMapScrolling(false);
    }
    if (selectedScreen == Screen::STORE) {
        isStoreShown = true;
        PopupCanvas::Instance()->ShowStoreUI("mapButton", storeParent);
    }
    OnScreenChange(selectedScreen);
}

void MapUI::ShowMapParts(bool on) {
    for (const Ref<TweenMe>& button : {playButton, crossPromoButton})
        if (button)
            on ? button->Show() : button->CloseDisable();
    for (const Ref<Object>& bar : {topCoinUi, topStarUI, topProfileUI})
        if (bar)
            bar->SetActive(on);
    if (MapWorldManager::HasInstance())
        for (auto& [id, world] : MapWorldManager::Instance()->worlds)
            on ? world->ShowLevels() : world->HideLevels();
}

/// Who turns back before the store has slid in leaves it, too.
void MapUI::OnReached(int, int reached) {
    const bool isStoreLeft = Screen(reached) != Screen::STORE && std::exchange(isStoreShown, false);
    if (isStoreLeft)
        PopupCanvas::Instance()->HideStoreUI();
    const bool isMap = Screen(reached) == Screen::MAP;
    HandleLayerOfCanvas(!isMap);
    LevelSelectController::EnableMapScrolling(isMap);
    if (isStoreLeft)
        PopupCanvas::Instance()->StoreLeft();
}

Routine MapUI::AllowScreenSwitching(bool a_Allow, float a_Duration) {
    co_await Seconds(a_Duration);
    scrollButtonGroup->EnableButton(a_Allow);
}

void MapUI::DisableBackButtonForMap() {
    if (escapeButton)
        escapeButton->SetEnabled(false);
}
void MapUI::EnableBackButtonForMap() {
    if (escapeButton)
        escapeButton->SetEnabled(true);
}

void MapUI::HandleLayerOfCanvas(bool increase) {
    mapUICanvas->order = increase ? RAISED_ORDER : ORDER;
}

} // namespace orbrush
