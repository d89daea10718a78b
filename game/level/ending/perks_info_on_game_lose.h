#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

namespace orbrush {

class Button;
class ContinueOffer;
class ContinueUI;
class GridLayout;
class PlaneTweener;
class ZibText;

/// What a player loses who gives up now. It asks for the last time whether they want to play on; who closes
/// it, has lost the level.
class PerksInfoOnGameLose final : public Component {
public:
    // --- Set in the scene
    Ref<PlaneTweener> myTweener;
    Ref<ZibText> infoTxt;
    Ref<GridLayout> perksRow; // its pictures, in a place that is as high as they are
    ObjectTemplate warning;   // one of them
    Ref<ZibText> costText, CostText_Red;
    Ref<ContinueOffer> offer;
    Ref<Object> rewardedAd; // offers a video instead
    Ref<ZibText> videoBubbleText;
    Ref<Button> closeBtn;

    void Show(ContinueUI& continueUI);
    void Hide();
    void ShowCost(int price, bool canPay);
    void ShowVideo(int bubbles);
    void HideVideo() { rewardedAd->SetActive(false); }
    void LetClose(bool on);

    void ContinuePressed();
    void RewardedVideoPressed();
    void ClosePopUp();

    static void Describe(Members& members);

private:
    void ShowStakes();
    Ref<ContinueUI> continueUIRef;
};

} // namespace orbrush
