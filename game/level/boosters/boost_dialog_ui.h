#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

class BuyBoostItemUI;
class Image;
class PlaneTweener;
class TweenMe;
class ZibEscapeButton;
class ZibText;

/// What follows when a booster is pressed: one that the player owns goes into the cannon; for others a pop-up
/// tells what they do and sells packs of them. Stands in every scene with boosters to press.
class BoostDialogUI final : public ZibSingletonScene<BoostDialogUI> {
public:
    // --- Set in the scene
    Ref<PlaneTweener> content;
    Ref<ZibText> titleText, descriptionText;
    Ref<Image> icon;
    Ref<TweenMe> coins; // how many the player has, beside it
    Ref<ZibEscapeButton> closeButton;

    /// With showPopUp the pop-up opens whatever the player owns.
    void BoostButtonPressed(BoostType boost, bool showPopUp);
    /// On the level that opens a booster it costs nothing, as often as the player likes.
    void LoadEndlessBoost(BoostType boost);

    void Show(bool showTutorialOverlay);
    void ClosePressed();
    bool IsPopupOpen() const { return isPopupOpen; }
    void BuyBoostPressed(int count, int price);

    static bool IsGameActive();
    /// On the map, boosters that a level can begin with are chosen for the next one.
    static bool IsForNextLevel(BoostType boost);
    static bool CanAwardBoost(BoostType boost);
    /// Why it can't be used now.
    static std::string GetBlockingReason(BoostType boost);
    static int GetCost(BoostType boost); // of one, in gems

    void OnCreated() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void UseBoost(BoostType boost);
    void PointAtFreePack();
    void BackFromShop();

    std::vector<Ref<BuyBoostItemUI>> buyBoostItems;
    BoostType myBoost = BoostType::None;
    bool isPopupOpen = false;
};

} // namespace orbrush
