#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

/// How many boosters of a kind the player has.
class BoostCounter : public ZibText {
public:
    BoostType boost = BoostType::None;

    void Refresh() override;
    void OnCreated() override;
    static void Describe(Members& members);

private:
    void BoostChanged(BoostType) { Refresh(); }
};

} // namespace orbrush
