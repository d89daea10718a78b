#pragma once

#include "engine/object/object.h"

#include <vector>

namespace orbrush {

class Skeleton;
class ZibButtonInteractable;

/// The player's friend, glad about Christmas, and presents that lead to the season's pack.
class ChristmasSpecial final : public Component {
public:
    std::vector<Ref<ZibButtonInteractable>> giftButtons;
    Ref<Skeleton> skeletonAnimation;

    void ShowWhileOnSale();
    void UpdateCharacterSpine();
    void BtnEvent_Gift();

    void OnCreated() override;
    void OnStarted() override;
    static void Describe(Members& members);
};

/// Snow, as long as it is the season for it.
class ChristmasTime final : public Component {
public:
    Ref<Object> snowEffects;

    void OnStarted() override;
    static void Describe(Members& members);
};

} // namespace orbrush
