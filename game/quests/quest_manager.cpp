#include "game/quests/quest_manager.h"

#include "engine/store/obscured_store.h"
#include "game/board/level_play.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/extensions.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/level_news.h"
#include "game/map/map_pop_ups.h"
#include "game/map/show_ad_popup.h"
#include "game/quests/new_quest.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PP_WIN_STREAK = "QuestWinStreak";
constexpr int QUEST_UNLOCK_LEVEL = 15;
constexpr int MOST_STARS = 3;

/// By which a won level knows what it brings to a task.
std::string NameIn(const ZibQuestTask& task) {
    return "Quest." + task.identifier;
}

/// What the last one owes lands first. It would fly over the new one.
ShowAdPopup::Wait GreetWithNewQuest() {
    const Ref<ZibQuestManager> quests = ZibQuestManager::Instance();
    if (!ZibQuestManager::IsUnlocked() || !quests->IsAvailable())
        return ShowAdPopup::NOTHING;
    quests->IntitializeNewQuest();
    return [quests, isOver = ShowAdPopup::Wait()]() mutable {
        if (!isOver && (!GiftUI::HasInstance() || GiftUI::Instance()->IsNotAwardingGift()))
            isOver = ShowAdPopup::UntilClosed(quests->ShowEventInfoPopUp());
        return isOver && isOver();
    };
}

} // namespace

void ZibQuestManager::Init() {
    const bool hasNew = App().obscuredStore->HasKey(PP_KEY_ACTIVE_QUEST_NEW);
    activeQuest = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<ZibQuest>>(
        hasNew ? PP_KEY_ACTIVE_QUEST_NEW : PP_KEY_ACTIVE_QUEST);
    LevelNews::Begins.Add(this, &ZibQuestManager::LevelBegins);
    LevelNews::Kept.Add(this, &ZibQuestManager::LevelKept);
    LevelNews::Won(WinStep::Newest).Add(this, &ZibQuestManager::LevelWon);
    LevelNews::Lost.Add(this, &ZibQuestManager::ClearBallBursed);
    LevelNews::BoosterUsed.Add(this, &ZibQuestManager::BoostUsed);
    ShowAdPopup::Ask(MapStep::NewQuest, GreetWithNewQuest);
    const auto add = [](const char* name, std::function<void()> run) {
        TesterCommands::Add(
            {.group = "Quests", .name = name, .run = std::move(run), .page = TesterPage::Player});
    };
    add("Another quest", [this] { RefreshQuest(); });
    add("Reach all tasks", [this] { CompleteQuest(); });
}

void ZibQuestManager::CompleteQuest() {
    if (!activeQuest)
        return;
    for (ZibQuestTask& task : activeQuest->tasks)
        task.counter = task.endCounter;
    SaveQuest();
}

void ZibQuestManager::SaveQuest() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_ACTIVE_QUEST_NEW, *activeQuest);
}

bool ZibQuestManager::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= QUEST_UNLOCK_LEVEL;
}

bool ZibQuestManager::IsOlderUser() {
    return App().obscuredStore->HasKey(PP_KEY_ACTIVE_QUEST);
}

int ZibQuestManager::QuestWinStreak() {
    return std::clamp(App().obscuredStore->GetInt(PP_WIN_STREAK), 0, LONGEST_STREAK);
}

void ZibQuestManager::SetQuestWinStreak(int streak) {
    App().obscuredStore->SetInt(PP_WIN_STREAK, streak);
}

void ZibQuestManager::IncrementWinStreak() {
    SetQuestWinStreak(std::min(QuestWinStreak() + 1, LONGEST_STREAK));
}

// --- A new one

/// One whose tasks were all reached keeps the streak, claimed or not.
void ZibQuestManager::IntitializeNewQuest() {
    App().obscuredStore->Together([this] {
        if (activeQuest && !activeQuest->IsCompleted())
            SetQuestWinStreak(0);
        PayWhatIsLeft();
        App().obscuredStore->DeleteKey(PP_KEY_ACTIVE_QUEST);
        activeQuest = NewQuest::Make(QuestWinStreak());
        SaveQuest();
    });
    seenCounts.clear();
}

/// Who wins his last level just before midnight has earned it all the same.
void ZibQuestManager::PayWhatIsLeft() {
    if (!activeQuest)
        return;
    const auto tasks = std::ranges::count_if(activeQuest->tasks, &ZibQuestTask::CanBeClaimed);
    std::vector<GiftReward> gifts;
    if (tasks > 0)
        gifts.emplace_back(GiftType::GEMS, int(tasks) * NewQuest::GetTaskGems(int(activeQuest->tasks.size())),
                           ReasonLabel::QuestGift);
    if (activeQuest->CanBeClaimed())
        gifts.push_back(activeQuest->reward);
    if (!gifts.empty())
        GiftManager::Instance()->GiveGifts(gifts);
}

bool ZibQuestManager::CanRefresh() const {
    return activeQuest && (activeQuest->IsExpired() || activeQuest->IsCompleted()) &&
           activeQuest->IsAllClaimed() && ZibEventManager::Instance()->IsReady(PP_FINISH_COOLDOWN_KEY, true);
}

void ZibQuestManager::RefreshQuest() {
    App().obscuredStore->Together([this] {
        ZibEventManager::Instance()->ResetRegisterEventHours(PP_FINISH_COOLDOWN_KEY, COOLDOWN_DURATION_HOUR);
        IntitializeNewQuest();
    });
}

// --- What is done in levels

/// Of one that was left or begun anew nothing is kept.
void ZibQuestManager::LevelBegins(LevelPlay&) {
    if (isLevelOpen)
        ClearBallBursed();
    isLevelOpen = true;
}

void ZibQuestManager::ClearBallBursed(int) {
    burstInReplays = {};
    isLevelOpen = false;
}

void ZibQuestManager::LevelKept(const LevelPlay& play, WonLevel& won) {
    isLevelOpen = false;
    if (!IsRunning())
        return;
    if (!won.isNewest) {
        for (size_t color = 0; color < burstInReplays.size(); ++color)
            burstInReplays[color] += play.Popped(int(color));
        return;
    }
    for (const ZibQuestTask& task : activeQuest->tasks)
        if (task.type == ZibQuestType::BUBBLE) {
            const int color = std::atoi(task.identifier.c_str());
            if (IsColor(color))
                won.brought[NameIn(task)] = play.Popped(color) + burstInReplays[size_t(color)];
        } else if (task.type == ZibQuestType::STARS) {
            won.brought[NameIn(task)] = std::clamp(won.stars, 0, MOST_STARS);
        }
    burstInReplays = {};
}

void ZibQuestManager::LevelWon(const WonLevel& won) {
    if (!activeQuest)
        return;
    for (const ZibQuestTask& task : activeQuest->tasks)
        activeQuest->UpdateTask(task.type, task.identifier, won.Brought(NameIn(task)));
    SaveQuest();
}

void ZibQuestManager::BoostUsed(BoostType boost) {
    if (!IsRunning())
        return;
    activeQuest->UpdateTask(ZibQuestType::BOOST, TypeOf<BoostType>().Format(&boost), 1);
    SaveQuest();
}

// --- What it pays

bool ZibQuestManager::ClaimTask(size_t index, std::optional<Vec3> from) {
    if (!activeQuest || index >= activeQuest->tasks.size() || !activeQuest->tasks[index].CanBeClaimed())
        return false;
    App().obscuredStore->Together([&] {
        activeQuest->tasks[index].IsAwarded = true;
        SaveQuest();
        const int gems = NewQuest::GetTaskGems(int(activeQuest->tasks.size()));
        GiftManager::Instance()->GiveGift(GiftReward(GiftType::GEMS, gems, ReasonLabel::QuestGift), from);
    });
    return true;
}

bool ZibQuestManager::ClaimReward(std::optional<Vec3> from) {
    if (!activeQuest || !activeQuest->CanBeClaimed())
        return false;
    App().obscuredStore->Together([&] {
        activeQuest->IsAwarded = true;
        IncrementWinStreak();
        SaveQuest();
        GiftManager::Instance()->GiveGift(activeQuest->reward, from);
    });
    return true;
}

// --- What tells of it

Ref<Object> ZibQuestManager::ShowEventStartPopUp() {
    IntitializeNewQuest();
    return ShowEventInfoPopUp();
}

Ref<Object> ZibQuestManager::ShowEventInfoPopUp() {
    if (!activeQuest || questUI)
        return questUI;
    return questUI = MapPopUps::Show(ZibAssetBundleManager::Instance()->GetPopUp2(resourceName));
}

} // namespace orbrush
