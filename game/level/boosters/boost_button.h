#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class ZibText;

/// The button of one booster. It shows a lock with the level that opens the booster, how many the player has,
/// or a plus that leads to more; on the level that opens it there is no end of it. What a press does is up to
/// BoostDialogUI.
class BoostButton final : public ZibButtonInteractable {
public:
    // --- Set in the scene; all objects but the picture may be missing
    BoostType myBoost = BoostType::None;
    Ref<Image> myImg; // the booster itself
    Ref<Object> lock; // in its place
    Ref<Object> unlockInfo;
    Ref<Object> counterObj, plusObj, infiniteImg;
    Ref<ZibText> counterText;
    Ref<Object> selectedObj, greenBG; // it is chosen for the level, or in the cannon
    Ref<Object> forcedSelectedObj;    // it is, and cost nothing

    bool forcedLockBoost = false; // though the player has reached its level
    bool IsUnlocked() const;
    /// On the level that opens it, for a booster of the cannon.
    bool IsEndless() const;

    void RefreshMe(BoostType changed);
    void OnClick() override;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    bool IsInUse() const;
    void TellOfLock() const;

    bool wasInUse = false;
};

} // namespace orbrush
