// What the event does in levels.

#include "engine/draw/picture.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_holder.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/events/collectible/collectible_event_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/event_tracker.h"
#include "game/level/gameplay_controller.h"
#include "game/level/items/event_items.h"
#include "game/level/level_news.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr int THING = BubbleSpecialIds::COLLECTIBLE;
constexpr const char* THINGS = "Collectibles"; // what a won level has brought
constexpr int LEAST = 4, MOST = 6;             // in a level
constexpr int WORTH_FOR_TESTERS = 5;

} // namespace

void CollectibleEventManager::JoinLevels() {
    EventItem::Join({.item = THING,
                     .progress = [this]() -> std::optional<EventItem::Progress> {
                         if (totalValidBubbles == 0)
                             return std::nullopt;
                         return EventItem::Progress{0, totalValidBubbles};
                     },
                     .picture = [this] { return GetTaskSprite(); }});
    LevelNews::Begins.Add(this, [this](LevelPlay&) { totalValidBubbles = 0; });
    LevelNews::Kept.Add(this, [this](const LevelPlay&, WonLevel& won) {
        if (IsEventLive())
            won.brought[THINGS] = totalValidBubbles;
    });
    LevelNews::Won(WinStep::Any).Add(this, [this](const WonLevel& won) { LevelWon(won.Brought(THINGS)); });
    LevelNews::Rewards.Add(this, [this](const WonLevel& won, std::vector<WinReward>& rewards) {
        if (const int number = won.Brought(THINGS); number > 0)
            rewards.push_back({.picture = GetTaskSprite(),
                               .count = "+" + std::to_string(number),
                               .name = TextStrings::Get(CollectibleEvent::NameOf(BubbleId()))});
    });
    LevelNews::AtStake.Add(this, [this](std::vector<LevelStake>& stakes) {
        if (const int collected = GetBubbleCollectedInThisLvl(); collected > 0 && IsEventLive())
            stakes.push_back({.picture = GetTaskSprite(),
                              .name = CollectibleEvent::NameOf(BubbleId()),
                              .collected = collected,
                              .target = totalValidBubbles});
    });
    PreLevelPopUp::FirstTryRewards.Add(this, [this](std::vector<Picture>& rewards) {
        if (IsEventLive())
            rewards.push_back(GetTaskSprite());
    });
    EventTracker::Follow(LevelKind::USUAL, EventModel, [this] { return IsEventLive(); });
}

/// No more than the task still needs.
bool CollectibleEventManager::LevelStarted() {
    const int number = std::min(App().random.Range(LEAST, MOST + 1), EventModel->Task.Missing());
    BubbleHolder::Instance()->SetCollectible(CollectibleEvent::PictureOf(BubbleId(), true));
    GameplayController::Instance()->items->AddCollectiblebubbles(number);
    totalValidBubbles = number * (IsTester() ? WORTH_FOR_TESTERS : 1);
    return true;
}

int CollectibleEventManager::GetBubbleCollectedInThisLvl() const {
    return std::min(GameplayController::Instance()->Play().Collected(THING), totalValidBubbles);
}

void CollectibleEventManager::LevelWon(int number) {
    if (!EventModel || number <= 0)
        return;
    EventModel->Task.Counter += number;
    totalCollectedBubbles += number;
    EventModel.Save();
}

} // namespace orbrush
