#include "game/quests/quest_button.h"

#include "engine/motion/animator/clip_player.h"
#include "engine/object/object.h"
#include "game/economy/app_config.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_calls.h"
#include "game/map/room/map_room.h"
#include "game/quests/quest_manager.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<QuestButton> QUEST_BUTTON("QuestButton");
const ComponentName<QuestWiggleAnimator> QUEST_WIGGLE("QuestWiggleAnimator");

constexpr float WIGGLE_TIME = 2.4f; // seconds, in which nothing else on the map calls

} // namespace

void QuestButton::JoinMap() {
    MapRoom::Join({.button = "quests/QuestButton", .group = MapGroup::Own, .order = 3, .givesWay = 3});
}

void QuestButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    GetObject().SetActive(AppConfig::TEST() || ZibQuestManager::IsUnlocked());
}

void QuestButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    ZibFirebaseAnalytics::SendButtonHit("Quest", "MapButton", "");
    const Ref<ZibQuestManager> quests = ZibQuestManager::Instance();
    if (ZibQuestManager::IsUnlocked() && quests->IsAvailable())
        quests->ShowEventStartPopUp();
    else
        quests->ShowEventInfoPopUp();
}

void QuestWiggleAnimator::Describe(Members& m) {
    ZibUpdater::Describe(m);
    ORBRUSH_REQUIRED(m, QuestWiggleAnimator, anim, state);
}

void QuestWiggleAnimator::OnStarted() {
    ZibUpdater::OnStarted();
    Show();
}

void QuestWiggleAnimator::Show() {
    const bool isWaiting = ZibQuestManager::Instance()->IsAnythingToClaim();
    if (isWaiting)
        state->ShowReady(rowIds::ID_COLLECT);
    else
        state->ShowLabel(rowIds::ID_QUEST);
    if (std::exchange(isAnimating, isWaiting) == isWaiting)
        return;
    if (!isWaiting)
        return anim->Stop();
    anim->Play();
    MapCalls::Instance()->Rest(WIGGLE_TIME);
}

} // namespace orbrush
