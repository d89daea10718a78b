#pragma once

#include "engine/object/component.h"

#include <string>
#include <vector>

namespace orbrush {

class ZibText;
enum class LiveEvent;

/// One row of CrownRushHelp: what so many crowns bring.
class HelpTier final : public Component {
public:
    Ref<Object> Tier, Frame, Check;
    static void Describe(Members& members);
};

/// What crowns bring. The player's own row stands out.
class CrownRushHelp final : public Component {
public:
    std::vector<Ref<HelpTier>> LevelTiers; // for one win in a row, two and three
    Ref<Object> Reference;                 // as large as a row

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// What the current event is about, and whether the player takes part.
class LiveOpsPopupUI final : public Component {
public:
    static void Open();
    static std::string TitleOf(LiveEvent event);

    Ref<Object> Check;
    Ref<ZibText> EventTitle, EventDescription;
    Ref<Object> CrownrushInfo; // with crown rush only

    void Toggle();

    void OnEnabled() override { Refresh(); }
    static void Describe(Members& members);

private:
    void Refresh();
};

} // namespace orbrush
