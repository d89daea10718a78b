#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <functional>
#include <string>

namespace orbrush {

class MapWorld;
class SelectLevel;

/// Pictures for another look of the player's icons.
struct MapIndicatorUI {
    Picture mainIconBackground, centeredIconBackground, mainMask, centeredMask;
};

/// More of the map that is open, and of what stands on it.
struct SpareMap {
    // --- Worlds
    static std::string GetSceneNameFromWorld(int world);
    /// Shows a world, and refreshes its level buttons over several frames.
    static Routine InitLevelCor(Ref<MapWorld> world, bool val);
    /// Whether the player is here, or on the way here.
    static bool IsWorth(const MapWorld& world);
    /// For sorting: the lower one first.
    static bool HeightComparer(const Ref<SelectLevel>& x, const Ref<SelectLevel>& y);
    /// How high the camera may go: to that level, or as usual.
    static void SetMaxCamByLevel(const Ref<SelectLevel>& button, bool setMaxCamByWorld);

    // --- Pages. Unless a move is under way.
    static void GoToPanel(int newIndex, bool updateScrollButton = true,
                          std::function<void(int)> callback = nullptr);
    static void SwipePanel(int dir);
    static void UpdateScrollButton(int index);
    static void EnableScroll(bool enable);
    static void ToggleScrolling(bool toggle) { EnableScroll(toggle); }

    static void EnableRayCastBlocker(bool enable);
    static bool GetIsPopUpOpen();
    static void SetIsPopUpOpen(bool open);
    static bool IsFirstPairLevel(int id) { return id % 24 == 0 || id % 24 % 2 == 1; }
    /// Of a live event's button.
    static bool IgnoreClick();
};

} // namespace orbrush
