#pragma once

#include "engine/object/component.h"
#include "game/themes/theme_item.h"

namespace orbrush {

class CharactersUI;

/// What "Random" looks like: all whom it may choose, one after the other.
class RandomCharacterThemeDisplay final : public Component {
public:
    static constexpr float DELTA_SWITCH = 2; // seconds

    Ref<CharactersUI> podium;

    void Refresh(std::vector<ThemeItem> toDisplay);
    void Stop() { displayItems.clear(); }

    void OnStep() override;
    static void Describe(Members& members);

private:
    std::vector<ThemeItem> displayItems;
    size_t index = 0;
    float sinceSwitch = 0;
};

} // namespace orbrush
