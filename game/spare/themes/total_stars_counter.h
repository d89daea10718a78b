#pragma once

#include "game/ui/text/zib_text.h"

namespace orbrush {

/// The player's stars, of all that the levels up to the newest one hold.
class TotalStarsCounter final : public ZibText {
public:
    void OnStarted() override;
    static void Describe(Members& members) { ZibText::Describe(members); }
};

} // namespace orbrush
