#include "game/level/characters/dragon_perch.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/board_camera.h"
#include "game/board/view/bubble_board_view.h"
#include "game/level/characters/dragon_item.h"
#include "game/level/characters/gameplay_anim_reporter.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_stage.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<DragonPerch> DRAGON_PERCH("DragonPerch");

constexpr float HALF_BUBBLE = COLUMN_PITCH / 2;
constexpr float BESIDE_LEVEL_PLATE = 1.2f; // which hangs from the middle of the bar
constexpr float ASKEW = 12;                // degrees: he leans towards the cannon
constexpr float SIZE_OVER_EDGE = 0.42f;    // so that his eyes fit into the little that is seen of him
constexpr float SEEN_OVER_EDGE = 0.26f;    // he must not hide the bubbles behind him
constexpr float LOOK_OUT = 0.2f;           // by which he leans out now and then, until his eyes are seen
constexpr float LOOK_EVERY = 6, LOOK_TIME = 2.4f;
constexpr float LEAN_OUT = 0.45f; // when birds are on their way to him, so that their strikes are seen
constexpr float OUT_TIME = 0.12f, BACK_TIME = 0.45f;
constexpr float DUCK_STEP = 0.12f, RETURN_STEP = 0.02f, LOOK_STEP = 0.01f;
// The parts of his height for which he comes down, and for which he stays:
constexpr float ROOM_TO_COME = 0.6f, ROOM_TO_STAY = 0.4f;

} // namespace

void DragonPerch::Describe(Members& m) {
    Component::Describe(m);
    m.Add("birdPath", &DragonPerch::birdPath).Required();
}

/// Between the top row and the bar. A cleared board leaves him all the room that there is.
float DragonPerch::Room() const {
    const BubbleBoard& board = GameplayController::Instance()->Play().board;
    const BoardSpace& space = board.Space();
    const float ceiling =
        board.getBubbleList().empty() ? space.topLimit - space.boardAdjustment : board.Position().y;
    return LevelStage::TopBarEdge() - ceiling - HALF_BUBBLE;
}

/// He makes himself small where the room is low. Only who flies in may stand before the uppermost bubbles.
float DragonPerch::SizeFor(const DragonItem& dragon, bool overEdge) const {
    if (overEdge)
        return SIZE_OVER_EDGE;
    return dragon.HasEntered() ? std::clamp(Room() / dragon.height, ROOM_TO_STAY, 1.0f) : 1;
}

Vec2 DragonPerch::PlaceFor(const DragonItem& dragon, bool overEdge) const {
    const float edge = LevelStage::TopBarEdge(), half = dragon.height / 2 * SizeFor(dragon, overEdge);
    if (overEdge)
        return {side * BESIDE_LEVEL_PLATE, edge + half - SEEN_OVER_EDGE};
    return {0, edge - std::max(Room(), 2 * half) + half};
}

/// He comes in where everybody can see him, before the uppermost bubbles if need be. Who wants to aim ends
/// that. A great fall makes room for him, but he lets it pass; birds fly to where he will be then.
void DragonPerch::OnStep() {
    const Ref<DragonItem>& dragon = LevelCharacterManager::Instance()->selectedDragon;
    if (!dragon || isChangingPlace || (dragon->IsDead() && !isOverEdge)) // then he goes by himself
        return;
    const GameplayController& level = *GameplayController::Instance();
    const bool isTouched = level.IsGameTouchable() && !App().input.Touches().empty();
    if (isTouched)
        dragon->EndEntrance();
    const bool fits = Room() > dragon->height * (isOverEdge ? ROOM_TO_COME : ROOM_TO_STAY);
    const bool belongsOverEdge = !fits && dragon->HasEntered();
    if (!dragon->IsDead() && isOverEdge != belongsOverEdge && !level.view->IsGreatFall()) {
        StartRoutine(ChangePlace(dragon));
    } else {
        const float goal = isOverEdge ? WantedDuck(*dragon, isTouched) : 0;
        const float drawBack = dragon->IsDead() ? RETURN_STEP : goal > 0 ? DUCK_STEP : LOOK_STEP;
        duck = std::clamp(goal, duck - (duck > 0 ? RETURN_STEP : LOOK_STEP), duck + drawBack);
        GetObject().SetPosition(PlaceFor(*dragon, isOverEdge) + Vec2{0, duck});
        GetObject().SetLocalScale(SizeFor(*dragon, isOverEdge));
    }
    birdPath->SetPosition(PlaceFor(*dragon, belongsOverEdge) + Vec2{0, belongsOverEdge ? -LEAN_OUT : 0});
    birdPath->SetLocalScale({belongsOverEdge ? side : 1, 1, 1}); // from the middle, where there is more room
}

float DragonPerch::WantedDuck(const DragonItem& dragon, bool isTouched) const {
    const LevelPlay& play = GameplayController::Instance()->Play();
    const bool isAttacked = play.Get().currentSquirrel > GameplayAnimReporter::Instance()->BirdsLanded();
    if (isTouched || dragon.IsDead() || (!isAttacked && !play.board.IsResting()))
        return HiddenHeight(dragon) - PlaceFor(dragon, isOverEdge).y;
    if (isAttacked)
        return -LEAN_OUT;
    return std::fmod(App().clock.gameTime, LOOK_EVERY) < LOOK_TIME ? -LOOK_OUT : 0;
}

/// Above the screen: the bar fades while somebody aims.
float DragonPerch::HiddenHeight(const DragonItem& dragon) const {
    return BoardCamera::HalfHeight() + dragon.height * SizeFor(dragon, isOverEdge) * 0.6f;
}

/// Up behind the bar, and down again the other way round.
Routine DragonPerch::ChangePlace(Ref<DragonItem> dragon) {
    isChangingPlace = true;
    Tween(this).Move(Axis::Y, HiddenHeight(*dragon), OUT_TIME);
    co_await Seconds(OUT_TIME);
    isOverEdge = !isOverEdge;
    side = App().random.Range(0, 2) == 0 ? -1.0f : 1.0f;
    const Vec2 place = PlaceFor(*dragon, isOverEdge);
    duck = isOverEdge ? HiddenHeight(*dragon) - place.y : 0; // from where he looks out when all is quiet
    GetObject().SetPosition({place.x, HiddenHeight(*dragon), 0});
    GetObject().SetLocalAngles({0, 0, isOverEdge ? 180 - side * ASKEW : 0});
    GetObject().SetLocalScale(SizeFor(*dragon, isOverEdge));
    if (!isOverEdge) {
        Tween(this).Move(place, BACK_TIME).SetEase(Ease::OutBack);
        co_await Seconds(BACK_TIME);
    }
    isChangingPlace = false;
}

} // namespace orbrush
