#pragma once

#include "engine/draw/material.h"
#include "engine/object/component.h"

#include <cstdint>

namespace orbrush {

class Image;
class ZibText;

/// One of the player's numbers. Until its feature opens, it tells at which level that will be.
class StatCell final : public Component {
public:
    Ref<Image> picture;
    Ref<ZibText> number, locked;
    MaterialRef<Material> materialGreyout;

    void Show(int64_t value);
    void ShowLocked(int unlockLevel);
    static void Describe(Members& members);
};

/// How far the player has come.
class StatsUI final : public Component {
public:
    Ref<StatCell> level, score, stars, coins, goldPins, winStreak, tourneyRank, dicerollTkt;

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void ShowTourneyRank();
};

} // namespace orbrush
