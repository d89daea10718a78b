#pragma once

#include "engine/draw/material.h"
#include "game/core/kinds/boost_type.h"
#include "game/ui/input/button.h"

#include <vector>

/// Small things on screens that tell of boosters.
namespace orbrush {

class Image;
class ZibText;

/// A power of the gold pin rush: grey, with its level, until the player has come that far.
class Booster final : public Component {
public:
    Ref<Image> iconImage;
    MaterialRef<Material> greyMaterial;
    BoostType boostType = BoostType::None;
    Ref<Object> checkMark;
    Ref<ZibText> unlockText;

    void ActivateCheck();
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
