#pragma once

#include "engine/base/date_time.h"
#include "engine/reflect/describe.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"

#include <string>

namespace orbrush {

class PlaneTweener;
class ZibText;

/// Offers coins for a review. Who comes back from the store's page so soon that nothing can have been
/// written there is asked to write first.
class RateDialogUI final : public Component {
public:
    enum class Type { Default, StarsWithHands, StarWithHandsAndBalls, ThumbsUpAvatar, StarWithBalls };
    static constexpr double RATE_ME_DELAY = 10; // seconds

    // --- Set in the template
    Type PopupType = Type::Default;
    Ref<PlaneTweener> tweenObj;
    Ref<ZibText> descriptionTxt, rewardedCoinsText;

    void Show();
    void RateNow();
    void LaterClicked();
    void Hide();

    void OnPause(bool paused) override;
    static void Describe(Members& members);

private:
    void ComeBack(double secondsAway);
    void AwardCoins();

    int offeredCoins = 0;
    std::string message;
    DateTime exitTime; // when the player went to the page
    bool addCoinsOnAppResume = false;
};
EnumNames NamesOf(RateDialogUI::Type);

} // namespace orbrush
