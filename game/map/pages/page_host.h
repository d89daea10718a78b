#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// The cards of a page take the middle of a high window, and a friend stands below them, as long as they
/// leave room.
class PageHost final : public Component {
public:
    Ref<Object> list; // what is seen of the page between its header and the tabs
    Ref<Object> cards, host;
    Ref<Object> gap;   // above the cards
    float least = 52;  // of it: the first card's title stands out above it
    float above = 0.5; // how much of the room that is left over is above them

    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
