#pragma once

#include "engine/object/component.h"

namespace orbrush {

class ZibText;

/// What as many coins cost as a pack's boosters would: "250 Coins worth $4.99".
class StarterPackUI final : public Component {
public:
    Ref<ZibText> MediumPackCoins, MediumPackPrice, WorthText;

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
