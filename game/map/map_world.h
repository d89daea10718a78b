#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <vector>

namespace orbrush {

class Canvas;
class GateOpening;
class SelectLevel;

/// One world of the map: its ground, what lives there, and 24 level buttons.
class MapWorld : public Component {
public:
    int WorldId = 0;
    int minLevel = 0, maxLevel = 0;
    Ref<Object> content;                  // switched off far from the camera
    std::vector<Ref<SelectLevel>> levels; // the lowest first; collected when left empty
    Ref<Canvas> canvases;                 // of the buttons
    Ref<Object> bgPipes;
    Ref<GateOpening> gate;    // to the next world, if there is one
    bool initialized = false; // the buttons were refreshed when they were first seen

    void SetWorldId(int id, Object& parent);
    void Place(int id, Object& parent); // a side map, which has no levels of its own
    bool Contains(int level) const { return minLevel <= level && level <= maxLevel; }
    /// Null, logged, when it has none of that number.
    Ref<SelectLevel> GetLevel(int number);

    void SetVisibility(bool isNearCamera) { InitializeLevels(isNearCamera); }
    void InitializeLevels(bool val);
    // While another page covers the map:
    void HideLevels() { ShowLevels(false); }
    void ShowLevels() { ShowLevels(true); }

    void CheckLevelInitialized();

    static void Describe(Members& members);

private:
    void ShowLevels(bool on);
};

} // namespace orbrush
