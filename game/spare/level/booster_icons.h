#pragma once

#include "engine/draw/material.h"
#include "game/core/kinds/boost_type.h"
#include "game/ui/input/button.h"

#include <vector>

namespace orbrush {

/// Opens a booster's pop-up, once the player has reached its level.
class TutorialBoostButton final : public ZibButtonInteractable {
public:
    BoostType myBoost = BoostType::None;
    void OnClick() override;
    static void Describe(Members& members);
};

/// A booster's picture.
class BoostItem final : public Component {
public:
    BoostType me = BoostType::None;
    bool unlockedOnly = false, setMyIcon = false;
    void OnEnabled() override;
    static void Describe(Members& members);
};

/// Shows other things once a booster is open than before.
class BoosterInfoUI final : public Component {
public:
    BoostType myBoost = BoostType::None;
    std::vector<Ref<Object>> enableWithBoost, disableWithBoost;
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
