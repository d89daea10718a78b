// What the event does in levels.

#include "engine/draw/pictures.h"
#include "game/board/level_play.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/events/coin_bonanza/coin_bonanza_manager.h"
#include "game/level/ending/won_level.h"
#include "game/level/event_tracker.h"
#include "game/level/gameplay_controller.h"
#include "game/level/items/event_items.h"
#include "game/level/level_news.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr int COIN = BubbleSpecialIds::COIN;
constexpr const char* COINS = "CoinBonanza"; // what a won level has brought
constexpr int LEAST = 2, MOST = 5;           // in a level

Picture CoinPicture() {
    return App().pictures->Find("icons/coin");
}

} // namespace

void CoinBonanzaManager::JoinLevels() {
    EventItem::Join({.item = COIN,
                     .progress = [this]() -> std::optional<EventItem::Progress> {
                         if (!IsEventLive())
                             return std::nullopt;
                         return EventItem::Progress{TotalCoinsCollected(), TargetCoins};
                     },
                     .counter = "coin_bonanza/CoinCounter"});
    LevelNews::Kept.Add(this, [](const LevelPlay& play, WonLevel& won) {
        if (won.isNewest)
            won.brought[COINS] = play.Collected(COIN);
    });
    LevelNews::Won(WinStep::Newest).Add(this, [](const WonLevel& won) {
        if (const int coins = won.Brought(COINS); coins > 0)
            SetUnpaidCoins(UnpaidCoins() + coins);
    });
    LevelNews::Rewards.Add(this, [](const WonLevel& won, std::vector<WinReward>& rewards) {
        if (const int coins = won.Brought(COINS); coins > 0)
            rewards.push_back({.picture = CoinPicture(),
                               .count = "+" + std::to_string(coins),
                               .name = TextStrings::Get(rowIds::ID_TITLE_COIN_BONANZA),
                               .amount = coins,
                               .areCoins = true,
                               .giveMore = [](int more) { SetUnpaidCoins(UnpaidCoins() + more); }});
    });
    LevelNews::AtStake.Add(this, [this](std::vector<LevelStake>& stakes) {
        if (IsEventLive() && GameplayController::Instance()->Play().Collected(COIN) > 0)
            stakes.push_back({.picture = CoinPicture(), .name = rowIds::ID_TITLE_COIN_BONANZA});
    });
    EventTracker::Follow(LevelKind::USUAL, eventData, [this] { return IsEventLive(); });
}

bool CoinBonanzaManager::LevelStarted() {
    GameplayController::Instance()->items->AddCoinsInbubbles(
        std::min(TargetCoins - TotalCoinsCollected(), App().random.Range(LEAST, MOST + 1)));
    return true;
}

} // namespace orbrush
