#include "game/quests/quest_task_ui.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/ui/progress_bar.h"
#include "game/board/view/bubble_holder.h"
#include "game/core/extensions.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/sprite_loader.h"
#include "game/quests/new_quest.h"
#include "game/quests/quest_manager.h"
#include "game/services/constants.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/dialog.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<ZibQuestTaskUI> ZIB_QUEST_TASK_UI("ZibQuestTaskUI");

constexpr float FILL_TIME = 0.6f; // seconds

struct ColorTexts {
    rowIds mission, name;
};
constexpr ColorTexts COLORS[] = {{rowIds::ID_QUEST_POP_YELLOW_BUBBLE, rowIds::ID_YELLOW},
                                 {rowIds::ID_QUEST_POP_PINK_BUBBLE, rowIds::ID_PINK},
                                 {rowIds::ID_QUEST_POP_GREEN_BUBBLE, rowIds::ID_GREEN}};

std::string Words(rowIds row) {
    return TextStrings::Get(row);
}

} // namespace

void ZibQuestTaskUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ZibQuestTaskUI, icon, mission, progress, fill, rewardButton, statusTxt, coins, done,
                     pop);
    m.Operation("OnClick", &ZibQuestTaskUI::OnClick);
    m.Operation("ClaimReward", &ZibQuestTaskUI::ClaimReward);
}

const ZibQuestTask& ZibQuestTaskUI::Task() const {
    return ZibQuestManager::Instance()->ActiveQuest()->tasks.at(number);
}

void ZibQuestTaskUI::Initialize(size_t task) {
    number = task;
    SetTaskData();
    const int tasks = int(ZibQuestManager::Instance()->ActiveQuest()->tasks.size());
    coins->Set("+" + std::to_string(NewQuest::GetTaskGems(tasks)));
    ShowCount(IsToFill() ? ZibQuestManager::Instance()->SeenCount(Task()) : Task().counter);
    GetObject().SetActive(true);
}

// --- What it is about

void ZibQuestTaskUI::SetTaskData() {
    const ZibQuestTask& task = Task();
    const int target = task.endCounter;
    switch (task.type) {
    case ZibQuestType::BUBBLE:
        if (const int color = std::atoi(task.identifier.c_str());
            color >= 1 && color <= int(std::size(COLORS))) {
            const ColorTexts& texts = COLORS[color - 1];
            icon->sprite = BubbleHolder::Instance()->BubbleSprites().at(size_t(color - 1));
            mission->Set(TextStrings::GetFmt(texts.mission, target));
            infoMessage =
                TextStrings::GetFmt(rowIds::ID_QUEST_HELP_BUBBLE_DESCRIPTION, target, Words(texts.name));
        }
        break;
    case ZibQuestType::BOOST:
        SetBooster(task.identifier);
        break;
    case ZibQuestType::STARS:
        icon->sprite = SpriteLoader::Instance()->others.questStar;
        mission->Set(TextStrings::GetFmt(rowIds::ID_QUEST_COLLECT_STARS, target));
        infoMessage =
            TextStrings::GetFmt(rowIds::ID_QUEST_HELP_STAR_DESCRIPTION, target, Words(rowIds::ID_STARS));
        break;
    default: // no quest asks for them
        break;
    }
}

void ZibQuestTaskUI::SetBooster(const std::string& name) {
    const BoostType boost = ZibExtensions::ToEnum<BoostType>(name);
    const std::string shownName = Extensions::GetName(boost);
    const int target = Task().endCounter;
    icon->sprite = SpriteLoader::Instance()->GetBoostIconSprite(boost);
    mission->Set(TextStrings::GetFmt(rowIds::ID_QUEST_USE_BOOSTER, target, shownName));
    infoMessage = TextStrings::GetFmt(rowIds::ID_QUEST_HELP_BOOSTER_DESCRIPTION, target, shownName);
}

void ZibQuestTaskUI::OnClick() {
    if (Constants::Levels::IsMap() && !infoMessage.empty())
        ZibDialog::Instance()->Show({.text = infoMessage,
                                     .title = Words(rowIds::ID_QUEST_INFO),
                                     .showClose = true,
                                     .icon = icon->sprite});
}

// --- How far it is

bool ZibQuestTaskUI::IsToFill() const {
    return !Task().IsAwarded &&
           ZibQuestManager::Instance()->SeenCount(Task()) < std::min(Task().counter, Task().endCounter);
}

bool ZibQuestTaskUI::IsOpen() const {
    return !Task().IsAwarded;
}

Routine ZibQuestTaskUI::Fill() {
    int& seen = ZibQuestManager::Instance()->SeenCount(Task());
    const int from = seen, to = std::min(Task().counter, Task().endCounter);
    seen = to;
    const double start = App().clock.realTime;
    for (float part = 0; part < 1;) {
        co_await NextFrame();
        part = std::min(float(App().clock.realTime - start) / FILL_TIME, 1.0f);
        ShowCount(from + int(float(to - from) * part));
    }
    if (to < Task().endCounter)
        co_return;
    pop->Play();
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.starReached, 1);
}

void ZibQuestTaskUI::ShowCount(int counter) {
    const int target = Task().endCounter;
    const bool isReached = counter >= target;
    fill->maximum = float(target);
    fill->SetValue(float(std::min(counter, target)));
    progress->Set(isReached ? Words(rowIds::ID_COMPLETED)
                            : std::to_string(counter) + "/" + std::to_string(target));
    ButtonStatus(isReached);
}

// --- What it pays

void ZibQuestTaskUI::ButtonStatus(bool isReached) {
    const bool isAwarded = Task().IsAwarded;
    rewardButton->GetObject().SetActive(isReached);
    rewardButton->SetInteractable(isReached && !isAwarded);
    done->SetActive(isAwarded);
    statusTxt->Set(Words(isAwarded ? rowIds::ID_AWARDED : isReached ? rowIds::ID_COLLECT : rowIds::ID_WIN));
}

void ZibQuestTaskUI::ClaimReward() {
    if (ZibQuestManager::Instance()->ClaimTask(number, rewardButton->GetObject().Position()))
        ShowCount(Task().counter);
}

} // namespace orbrush
