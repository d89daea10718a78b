#pragma once

#include "game/core/updater.h"

namespace orbrush {

class ZibText;

/// What the boosters would cost in coins, and those in money: "= 250 Coins worth $4.99".
class StarterPackUI final : public ZibUpdater {
public:
    Ref<ZibText> MediumPackCoins, MediumPackPrice, WorthText;

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);
};

} // namespace orbrush
