#pragma once

#include "game/core/updater.h"

#include <string>
#include <vector>

namespace orbrush {

class Image;
class LayoutElement;
class Object;
class ScrollView;
class ZibButtonInteractable;
class ZibQuestTaskUI;
class ZibText;
struct GiftReward;

/// What the whole quest pays.
class ZibQuestGift final : public Component {
public:
    Ref<Object> infoObjRewards;
    Ref<ZibText> infoObjRewardsTxt;
    Ref<Image> infoObjRewardsIcon;

    void SetData(const GiftReward& gift);
    static void Describe(Members& members);
};

/// The quest's pop-up: its tasks, the time for them, and what is to be claimed. Made anew each time.
class ZibQuestUI final : public ZibUpdater {
public:
    // --- Set in the template
    std::vector<Ref<ZibQuestTaskUI>> taskList; // as many as a quest can have
    Ref<ScrollView> tasks;                     // with all of them
    Ref<ZibQuestGift> gift;
    Ref<ZibButtonInteractable> rewardButton;
    Ref<ZibText> collectWinText, collectedWinText; // while the reward can be claimed, and otherwise
    Ref<Object> closeButton, watchAdBtn;
    Ref<ZibText> footerText; // the time
    Ref<LayoutElement> element;

    void ClaimReward();
    /// Another quest, for a video.
    void WatchAds();
    void Close();

    void ZibUpdate() override;
    void OnStarted() override;
    static void Describe(Members& members);

private:
    void ShowQuest();
    void GoOn();
    void CheckQuest();
    bool IsWatchAndContinue() const;
    Routine FillTasks();

    bool wasExpired = false;
};

} // namespace orbrush
