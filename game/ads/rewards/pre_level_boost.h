#pragma once

#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/tween_me.h"

#include <string>
#include <vector>

namespace orbrush {

class FreePreLevelBoostButton;
class PreLevelPopUp;
class ZibText;

/// The looks of the offer below the card of the next level.
enum class FreeBoostUIType { BottomUI_1, BottomUI_2, BottomUI_3, BottomUI_4, BottomUI_5, BottomUI_6 };
EnumNames NamesOf(FreeBoostUIType);

/// Offers a surprise booster for a video before a level, each time in another look: the template
/// "ads/PreLevelOffers", which stands on the card's pop-up.
class PreLevelFreeBoostUIHandler final : public Component {
public:
    std::vector<Ref<TweenMe>> boostUI;                      // by their looks
    std::vector<Ref<FreePreLevelBoostButton>> boostUI_Btns; // one in each
    // --- Set where the template is used
    Ref<::orbrush::PreLevelPopUp> PreLevelPopUp;
    Ref<Object> NormalPlayBtn, IconPlayBtn; // the looks of its Play button

    static bool IsEligible();
    void CheckVisibility();
    bool Show(FreeBoostUIType type); // false when it is there already
    void DisableButton(FreeBoostUIType type);

    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void Set_Active(); // none

    FreeBoostUIType activeUIType{};
    Ref<FreePreLevelBoostButton> activeBoostButton;
};

/// One look's button. The booster is for the level that follows at once; with every booster taken or locked
/// there are a few coins in its place.
class FreePreLevelBoostButton final : public ZibButtonInteractable {
public:
    static constexpr float ICON_TIME = 3; // seconds that each booster is shown

    // --- Set in the template
    FreeBoostUIType BoostUIType{};
    std::string boostUITypeVarientName;     // for reports
    bool IsNormalPlayBtn = true;            // the look of the Play button that goes with it
    Ref<TweenMe> boosterIcon;               // what it may be; not in each look
    Ref<ZibText> desctext, freeBoosterText; // the second likewise

    bool isRewardRecieved = false;

    void EnableButton();
    void OnClick() override;
    static void Describe(Members& members);

private:
    static BoostType DrawBoost();
    Ref<PreLevelFreeBoostUIHandler> Handler() const;
    void RefreshFreeBoostIcon();
    void PlayBoostIconAnimation();
    void RewardedBoost();
    void HandOut(const GiftReward& won);
};

} // namespace orbrush
