#pragma once

#include "engine/base/vector.h"
#include "engine/motion/tween.h"
#include "game/core/updater.h"

#include <vector>

namespace orbrush {

class PassTierRow;
class ProgressBar;
class ScrollView;
class ZibText;

/// The ladder of the season pass: a row for each tier, from the first down to the last.
class PP_TiersPopUp final : public ZibUpdater {
public:
    Ref<ZibText> headerTxt, eventTimer;
    Ref<ProgressBar> progressBar; // pins for the current tier
    Ref<ZibText> starsCount;
    Ref<ScrollView> scrollRect;
    Ref<PassTierRow> tierRow;           // copied for all others
    Ref<Object> greenArrow;             // there is more below
    Ref<Object> activateGO, m_ActiveGO; // over the paid rewards: the way to get them, and that they are had
    Ref<Object> indicator;              // above the next tier: what it takes
    Ref<ZibText> indicatorCount;

    void OnScroll(Vec2 position);
    void OnInfoButtonClick();
    void ShowSeasonPassPurchasePopUp();

    void OnEnabled() override;
    void OnDisabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void ShowAnew();
    void MakeRows();
    void RefreshUIOnPassPurchase();
    void RefreshUIOnTierChange(int tier);
    void MarkRewardTaken(int tier);
    void SetStarsAndProgressBar();
    void AddIndicator();
    float PositionOfCurrentTier() const;
    void SetPosition();
    void SetPositionSmooth();

    std::vector<Ref<PassTierRow>> tierRows;
    TweenHandle scrolling;
};

} // namespace orbrush
