#pragma once

#include "engine/base/vector.h"
#include "engine/object/event.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <vector>

namespace orbrush {

class PanelButton;
enum class MapScreen;

/// The bar of tabs below the map's pages.
class ScrollButtonGroup : public Component {
public:
    std::vector<Ref<PanelButton>> panelButtons; // in the order of the pages
    Vec2 normalIconSize{84, 84}, selecteIconSize{110, 110};
    Vec2 normalIconPos, selecteIconPos{0, 30};
    bool heightReplacesWidth = false;
    float selectedDuration = 0.2f, deselectedDuration = 0;
    int currentActiveIndex = -1;

    Event<int> onButtonClicked;
    Event<int> onSelectedButtonChange; // the pager is to go there

    void ShowPanel(MapScreen screen);
    void OnPanelButtonClicked(const PanelButton& button, bool invoke);
    void OnPanelButtonClicked(int index, bool invoke);
    void HighLightButton(int index, bool highlight);
    void EnableButton(bool enable);
    float NormalItemWidth() const;
    float SelectedItemWidth() const;

    static void Describe(Members& members);

private:
    float Share() const; // of each tab that is there
};

} // namespace orbrush
