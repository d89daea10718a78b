#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// Gives rewards in each of the ways that the game has.
class GiftsPage final : public Component {
public:
    void One();
    void Fan();
    void Sequence();
    void Burst();
    void Box();
    void Amounts();

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    Ref<Object> giftScreen, mapGift;
};

} // namespace orbrush
