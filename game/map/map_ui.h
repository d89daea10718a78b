#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/map/pages/panel_button.h"

#include <optional>

namespace orbrush {

class Canvas;
class ScrollButtonGroup;
class ScrollController;
class TweenMe;
class ZibEscapeButton;

/// The map's screen: five pages beside each other, of which the map is the middle one.
class MapUI : public ZibSingletonScene<MapUI> {
public:
    using Screen = MapScreen;

    Ref<ScrollButtonGroup> scrollButtonGroup;
    Ref<ScrollController> scrollController;
    Ref<TweenMe> playButton, crossPromoButton;      // with the map only
    Ref<Object> topCoinUi, topStarUI, topProfileUI; // likewise
    Ref<Canvas> mapUICanvas;
    Ref<ZibEscapeButton> escapeButton; // leads back to the map from the others
    Ref<Object> storeParent;           // where the shop is built

    Screen CurrentScreen = Screen::MAP;  // shown, or on its way
    Screen selectedScreen = Screen::MAP; // whose tab was chosen last

    static constexpr Notice<Screen> OnScreenChange;
    /// A page to open in the map's place on the next visit.
    static std::optional<Screen>& OverrideScreenId();

    void ShowPanel(Screen screen);
    void ShowMap() { ShowPanel(Screen::MAP); }
    /// For pop-ups, which open over the map and not over its pages.
    void OnMap(std::function<void()> open);
    /// The shop, for who came from somewhere on the map.
    void OpenCoinPurchasePanel(const std::string& source);
    bool IsMapUIActive() const { return CurrentScreen == Screen::MAP; }
    bool IsTourneyUIActive() const { return CurrentScreen == Screen::TOURNEY; }
    Routine AllowScreenSwitching(bool a_Allow, float a_Duration);
    void DisableBackButtonForMap();
    void EnableBackButtonForMap();
    /// Over what else stands on the map, also over a pop-up that waits until the player is back, or below it.
    void HandleLayerOfCanvas(bool increase);

    void OnStarted() override;
    void OnStep() override;
    void OnDestroyed() override;
    static void Describe(Members& members);

private:
    static constexpr int ORDER = 6, RAISED_ORDER = 90;

    void OnTabChosen(int index);
    void OnAboutToReach(int index) { CurrentScreen = Screen(index); }
    void OnReached(int left, int reached);
    void ShowMapParts(bool on);

    bool isStoreShown = false; // from the moment in which its page begins to slide in
};

} // namespace orbrush
