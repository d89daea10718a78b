#pragma once

#include "engine/object/component.h"
#include "game/level/gameplay_controller.h"

namespace orbrush {

/// Stands only in levels of one kind; outside of levels it always does.
class GameTypeObject final : public Component {
public:
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    ::orbrush::GameType gameType = ::orbrush::GameType::Normal;
};

} // namespace orbrush
