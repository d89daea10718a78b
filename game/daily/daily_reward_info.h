#pragma once

#include "engine/draw/image.h"
#include "engine/object/object.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/ui/text/zib_text.h"

#include <vector>

namespace orbrush {

class Animator;

/// The tile of one day on the card of daily gifts.
class DailyRewardInfo final : public Component {
public:
    // --- Set in the template
    Ref<Animator> animationObject; // "GiftReady", "Play"
    Ref<ZibText> Day, textTimer;
    Ref<Image> headerBg;
    std::vector<Ref<ZibText>> RewardCount;
    std::vector<Ref<Image>> RewardIcon;
    Ref<Object> CollectedTick, counter, goTimerObject;
    std::vector<Ref<Object>> extraGiftIcons; // on days with several gifts, in the place of the counter
    Color normalDayTxtColor, collectedDayTxtColor;

    void Reset();
    void SetRewards(int dayCount, const std::vector<GiftReward>& gifts);
    void ShowRewardCollectedUI();
    void ShowRewardReadyUI();
    void ShowRewardLockedUI();
    void ShowNewDayUnlockedUI();
    void ShowTimerObject();
    void CollectReward();
    void SetTimer(const std::string& text) { textTimer->Set(text); }
    Vec3 GetRewardIconPosition(size_t index) const { return RewardIcon.at(index)->GetObject().Position(); }

    static void Describe(Members& members);

private:
    void ShowDay(Color colour);
    void ShowHeader(bool on) { headerBg->GetObject().SetActive(on); }
};

} // namespace orbrush
