#include "game/level/boosters/booster_placer.h"

#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/log.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/gameplay_controller.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<BoosterPlacer> BOOSTER_PLACER("BoosterPlacer");

constexpr int BOOSTER_ROWS = 7; // above the lowest one
constexpr float BEFORE_CHANGE = 1, STRIKE_TIME = 0.45f;

} // namespace

void BoosterPlacer::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BoosterPlacer, placementEffect, lightningStrike);
}

void BoosterPlacer::ActiveThunderBubbleEffect(bool isGoldPinReward) {
    if (isGoldPinReward)
        return PlaceBooster(BoostType::ThunderBubble, BubbleIds::THUNDER);
    Delay(BEFORE_CHANGE, [this] {
        if (const BubbleRef bubble = Level().Play().board.FindPlace(BOOSTER_ROWS); bubble != NO_BUBBLE)
            LightingStrike(bubble, [this, bubble] {
                AddEffect(bubble);
                Level().Play().board.PlaceBooster(bubble, BubbleIds::THUNDER);
            });
        Level().boosters->PreLvlBoostActivated(BoostType::ThunderBubble);
    });
}

void BoosterPlacer::ActiveBoardBombLoadingEffect(bool isBigBomb, float delay) {
    const auto place = [this, isBigBomb] {
        isBigBomb ? PlaceBooster(BoostType::BigBomb_Board, BubbleIds::BIGBOMB)
                  : PlaceBooster(BoostType::Bomb_Board, BubbleIds::BOMB);
    };
    delay > 0 ? Delay(delay, place) : place();
}

void BoosterPlacer::ActiveMagicBubbleLoadingEffect() {
    Delay(BEFORE_CHANGE, [this] { PlaceBooster(BoostType::Magic, BubbleIds::MAGIC); });
}

void BoosterPlacer::PlaceBooster(BoostType boost, int bubbleId) {
    BubbleBoard& board = Level().Play().board;
    const BubbleRef bubble = board.FindPlace(BOOSTER_ROWS);
    if (bubble == NO_BUBBLE) {
        ZibLog::Warn("not found suitable place for new booster");
    } else {
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.boostActivate, 1);
        AddEffect(bubble);
        board.PlaceBooster(bubble, bubbleId);
    }
    Level().boosters->PreLvlBoostActivated(boost);
}

void BoosterPlacer::SetRandomBoost(int from, int to) {
    BubbleBoard& board = Level().Play().board;
    const BubbleRef bubble = board.GetRandomBubble(from, to, true, true, 0, 2, false);
    if (bubble == NO_BUBBLE)
        return ZibLog::Warn("not found suitable place for new booster");
    constexpr int BOOSTERS[] = {BubbleIds::BOMB, BubbleIds::BIGBOMB, BubbleIds::THUNDER};
    AddEffect(bubble);
    board.PlaceBooster(bubble, BOOSTERS[App().random.Range(0, 3)]);
}

void BoosterPlacer::AddEventItemToBoard(int eventBubbleId) {
    Delay(BEFORE_CHANGE, [this, eventBubbleId] {
        const BubbleRef bubble = Level().Play().board.AddEventItemToBoard(eventBubbleId);
        if (bubble != NO_BUBBLE)
            AddEffect(bubble);
        else
            ZibLog::Warn("not found suitable place for new event");
    });
}

void BoosterPlacer::AddEffect(BubbleRef bubble) {
    const Vec2 at = Level().view->PositionOf(bubble);
    ShowArrival(at);
    Level().view->Shake(at, 1.6f, 0.9f);
}

void BoosterPlacer::ShowArrival(Vec2 at) {
    if (const Ref<Object> effect = placementEffect.Copy())
        effect->SetPosition(at);
}

void BoosterPlacer::LightingStrike(BubbleRef bubble, std::function<void()> callback) {
    if (const Ref<Object> strike = lightningStrike.Copy())
        strike->SetPosition(Level().view->PositionOf(bubble));
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.thunder, 0.8f);
    Delay(STRIKE_TIME, std::move(callback));
}

} // namespace orbrush
