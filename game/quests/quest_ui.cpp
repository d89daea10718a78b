#include "game/quests/quest_ui.h"

#include "engine/draw/image.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/row_layout.h"
#include "engine/ui/scroll_view.h"
#include "game/core/extensions.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/item_manager.h"
#include "game/quests/quest_manager.h"
#include "game/quests/quest_task_ui.h"
#include "game/services/adv_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ZibQuestGift> GIFT("ZibQuestGift");
const ComponentName<ZibQuestUI> UI("ZibQuestUI");

constexpr float TWO_TASKS_HEIGHT = 490, HEIGHT = 700;
constexpr float SPACING = 8, SPACING_OF_THREE = 38; // which stand where four have room
// Seconds, before the counts run and after them
constexpr float OPENING_TIME = 0.5f, TIME_TO_SEE = 0.8f;

const ZibQuest& Quest() {
    return *ZibQuestManager::Instance()->ActiveQuest();
}

} // namespace

void ZibQuestGift::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ZibQuestGift, infoObjRewards, infoObjRewardsTxt, infoObjRewardsIcon);
}

void ZibQuestGift::SetData(const GiftReward& gift) {
    infoObjRewards->SetActive(true);
    infoObjRewardsTxt->Set(std::to_string(gift.quantity));
    infoObjRewardsIcon->sprite = GiftManager::GetGiftIcon(gift.type);
}

void ZibQuestUI::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, ZibQuestUI, taskList, tasks, gift, rewardButton, collectWinText, collectedWinText,
                     closeButton, watchAdBtn, footerText, element);
    m.Operation("ClaimReward", &ZibQuestUI::ClaimReward);
    m.Operation("WatchAds", &ZibQuestUI::WatchAds);
    m.Operation("Close", &ZibQuestUI::Close);
}

/// When the buttons are ready, too.
void ZibQuestUI::OnStarted() {
    ShowQuest();
}

void ZibQuestUI::ShowQuest() {
    const size_t count = Quest().tasks.size();
    for (size_t i = 0; i < taskList.size(); ++i)
        if (i < count)
            taskList[i]->Initialize(i);
        else
            taskList[i]->GetObject().SetActive(false);
    CheckQuest();
    element->preferredHeight = count == 2 ? TWO_TASKS_HEIGHT : HEIGHT;
    const Ref<ColumnLayout> rows = taskList.front()->GetObject().GetParent()->Get<ColumnLayout>();
    rows->spacing = count == 3 ? SPACING_OF_THREE : SPACING;
    rows->padding.top = rows->spacing - SPACING;
    StartRoutine(FillTasks());
    ZibUpdate();
}

/// What was done since the last visit, one after the other; then the list is back at what is still to be
/// done.
Routine ZibQuestUI::FillTasks() {
    co_await RealSeconds(OPENING_TIME);
    bool hasFilled = false;
    for (const Ref<ZibQuestTaskUI>& task : taskList)
        if (task->GetObject().IsActive() && task->IsToFill()) {
            tasks->Reveal(task->GetObject());
            co_await task->Fill();
            hasFilled = true;
        }
    if (!hasFilled)
        co_return;
    co_await RealSeconds(TIME_TO_SEE);
    const auto open = std::find_if(taskList.begin(), taskList.end(), [](const Ref<ZibQuestTaskUI>& task) {
        return task->GetObject().IsActive() && task->IsOpen();
    });
    if (open != taskList.end() && !tasks->IsDragged())
        tasks->Reveal((*open)->GetObject());
}

void ZibQuestUI::CheckQuest() {
    const ZibQuest& quest = Quest();
    const bool isRunning = !quest.IsAwarded && !quest.IsCompleted() && !quest.IsExpired();
    const bool isClaimable = quest.CanBeClaimed();
    wasExpired = quest.IsExpired();
    const std::string label = TextStrings::Get(quest.IsAwarded            ? rowIds::ID_AWARDED
                                               : isClaimable || isRunning ? rowIds::ID_COLLECT
                                                                          : rowIds::ID_TIME_RANOUT);
    rewardButton->SetInteractable(isClaimable);
    for (const Ref<ZibText>& text : {collectWinText, collectedWinText})
        text->Set(label);
    collectWinText->GetObject().SetActive(isClaimable);
    collectedWinText->GetObject().SetActive(!isClaimable);
    gift->SetData(quest.reward);
}

/// The day has ended before the player's eyes.
void ZibQuestUI::GoOn() {
    StopRoutines();
    ZibQuestManager::Instance()->IntitializeNewQuest();
    ShowQuest();
    GetObject().Get<PlaneTweener>()->Show();
}

void ZibQuestUI::ZibUpdate() {
    if (ZibQuestManager::Instance()->IsAvailable())
        return GoOn();
    const ZibQuest& quest = Quest();
    if (quest.IsExpired() != wasExpired)
        CheckQuest();
    watchAdBtn->SetActive(IsWatchAndContinue());
    const bool isOver = quest.IsExpired() || quest.IsCompleted();
    const bool isKnown = ItemManager::IsUnbiasedTimeReady() && quest.GetTimeRemaining() > TimeSpan();
    footerText->Set(
        isKnown ? TextStrings::GetFmt(isOver ? rowIds::ID_NEXT_QUEST_IN : rowIds::ID_VIP_ENDS_IN,
                                      ZibExtensions::ToZibString(isOver ? quest.GetTimeRemaining()
                                                                        : quest.GetExpiredTimeRemaining()))
                : "...");
}

void ZibQuestUI::ClaimReward() {
    if (ZibQuestManager::Instance()->ClaimReward(rewardButton->GetObject().Position()))
        CheckQuest();
}

void ZibQuestUI::Close() {
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

// --- Another quest

bool ZibQuestUI::IsWatchAndContinue() const {
    return ZibQuestManager::Instance()->CanRefresh() && AdvManager::HasRewardedVideo();
}

/// The new one is the player's as soon as the video was seen.
void ZibQuestUI::WatchAds() {
    closeButton->SetActive(false);
    const Ref<ZibQuestUI> self = this;
    AdvManager::ShowRewardedVideo(
        {"Quest_Refresh", ""},
        [self] {
            if (self)
                self->Close();
        },
        [self] {
            if (self)
                self->closeButton->SetActive(true);
        },
        [] { ZibQuestManager::Instance()->RefreshQuest(); });
}

} // namespace orbrush
