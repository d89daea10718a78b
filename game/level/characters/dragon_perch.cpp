#include "game/level/characters/dragon_perch.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_stage.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<DragonPerch> DRAGON_PERCH("DragonPerch");

constexpr float HALF_BUBBLE = COLUMN_PITCH / 2;
constexpr float BESIDE_LEVEL_PLATE = 1.2f; // which hangs from the middle of the bar
constexpr float ASKEW = 12;                // degrees: he leans towards the cannon
constexpr float SIZE_THERE = 0.82f;        // he must not hide too much
constexpr float OUT_TIME = 0.3f, BACK_TIME = 0.45f;
constexpr float STILL_SEEN = 0.3f;  // of one who ducks
constexpr float DUCK_SPEED = 0.14f; // the part of the way that a step covers

} // namespace

void DragonPerch::Describe(Members& m) {
    Component::Describe(m);
    m.Add("birdPath", &DragonPerch::birdPath).Required();
}

/// A cleared board leaves him all the room that there is.
bool DragonPerch::FitsOnBoard(const DragonItem& dragon) const {
    const BubbleBoard& board = GameplayController::Instance()->Play().board;
    return board.getBubbleList().empty() ||
           board.Position().y + HALF_BUBBLE + dragon.height < LevelStage::TopBarEdge();
}

Vec2 DragonPerch::PlaceFor(const DragonItem& dragon) const {
    const float edge = LevelStage::TopBarEdge();
    if (isOverEdge)
        return {side * BESIDE_LEVEL_PLATE, edge + (dragon.height / 2 - dragon.seenOverEdge) * SIZE_THERE};
    const BubbleBoard& board = GameplayController::Instance()->Play().board;
    const BoardSpace& space = board.Space();
    const float ceiling = board.getBubbleList().empty() ? space.topLimit - space.boardAdjustment : board.Position().y;
    return {0, std::min(ceiling + HALF_BUBBLE, edge - dragon.height) + dragon.height / 2};
}

/// He comes in where everybody can see him, before the uppermost bubbles if need be.
void DragonPerch::OnStep() {
    const Ref<DragonItem>& dragon = LevelCharacterManager::Instance()->selectedDragon;
    if (!dragon || isChangingPlace || dragon->IsDead())
        return;
    const bool ducks = isOverEdge && dragon->IsAfraid();
    duck += ((ducks ? dragon->seenOverEdge * SIZE_THERE - STILL_SEEN : 0) - duck) * DUCK_SPEED;
    if (dragon->HasEntered() && isOverEdge == FitsOnBoard(*dragon)) {
        isOverEdge = !isOverEdge;
        side = App().random.Range(0, 2) == 0 ? -1.0f : 1.0f;
        StartRoutine(ChangePlace(dragon));
    } else {
        GetObject().SetPosition(PlaceFor(*dragon) + Vec2{0, duck});
    }
    birdPath->SetPosition(PlaceFor(*dragon));
    birdPath->SetLocalScale({isOverEdge ? side : 1, 1, 1}); // from the middle, where there is more room
}

/// Up behind the bar, and down again the other way round.
Routine DragonPerch::ChangePlace(Ref<DragonItem> dragon) {
    isChangingPlace = true;
    duck = 0;
    const float hidden = LevelStage::TopBarEdge() + dragon->height;
    Tween(this).Move(Axis::Y, hidden, OUT_TIME).SetEase(Ease::InBack);
    co_await Seconds(OUT_TIME);
    const Vec2 place = PlaceFor(*dragon);
    GetObject().SetPosition({place.x, hidden, 0});
    GetObject().SetLocalAngles({0, 0, isOverEdge ? 180 - side * ASKEW : 0});
    GetObject().SetLocalScale(isOverEdge ? SIZE_THERE : 1);
    Tween(this).Move(place, BACK_TIME).SetEase(Ease::OutBack);
    co_await Seconds(BACK_TIME);
    isChangingPlace = false;
}

} // namespace orbrush
