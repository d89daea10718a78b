/*
 * Turns the board's news of freed birds into living ones. OnBoardEvent takes place and colour from
 * the board view, chooses between a flying bird and a falling baby, and may add a treat. The Spawn
 * methods copy templates under this object, and LookFor supplies the appearance for both kinds of
 * bird. Fresh copies are placed and fitted out before they start to move.
 */
#include "game/level/creatures/baby_birds.h"

#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/economy/gifts/kind_names.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/hungry_bird.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/creatures/captured_baby_item.h"
#include "game/level/creatures/captured_treats.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<BabyBirdItem> BABY_BIRD_ITEM("BabyBirdItem");
const ComponentName<BabyBirds> BABY_BIRDS("BabyBirds");

/// Who sits in a bubble of a colour, from 1 on.
RescueBirdTheme BirdOf(int color) {
    // The order is that of the colours: 1 is yellow, 6 is purple, and 7 begins again with yellow.
    constexpr RescueBirdTheme BIRDS[] = {
        RescueBirdTheme::FlyAway_Bird_Yellow, RescueBirdTheme::FlyAway_Bird_Pink,
        RescueBirdTheme::FlyAway_Bird_Green,  RescueBirdTheme::FlyAway_Bird_Blue,
        RescueBirdTheme::FlyAway_Bird_Red,    RescueBirdTheme::FlyAway_Bird_Purple};
    return BIRDS[size_t(color - 1) % std::size(BIRDS)];
}
} // namespace

void BabyBirdItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BabyBirdItem, me, faceFlyDirection, flyAwayBird);
    m.Add("skeleton", &BabyBirdItem::skeleton).Required();
}

void BabyBirds::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BabyBirds, babyBirdFaces, babyBird);
    ORBRUSH_REQUIRED(m, BabyBirds, baby, fish, foods);
    m.Add("mother", &BabyBirds::mother);
}

template <class T> Ref<T> BabyBirds::CopyTo(Vec2 position, const Ref<T>& original) {
    const Ref<Object> copy = original->GetObject().Copy(&GetObject());
    // The place is set before the copy is switched on, so it does not show up first where the
    // original stands.
    copy->SetPosition(position);
    copy->SetActive(true);
    return copy->Get<T>();
}

void BabyBirds::OnCreated() {
    // What the scene has set wins; the search below this object only fills gaps.
    if (babyBirdFaces.empty())
        babyBirdFaces = GetObject().GetAllBelow<BabyBirdItem>(true);
    if (!babyBird)
        babyBird = GetObject().GetBelow<BabyBirdController>(true);
}

void BabyBirds::OnStarted() {
    // Without a gameplay controller nothing is subscribed, and birds appear only when a Spawn
    // method is called directly.
    if (GameplayController::HasInstance())
        GameplayController::Instance()->view->Seen.Add(this, &BabyBirds::OnBoardEvent);
}

void BabyBirds::OnBoardEvent(const BoardEvent& event) {
    if (event.kind != BoardEvent::BirdFreed)
        return;
    const BubbleBoardView& view = *GameplayController::Instance()->view;
    const Vec2 place = view.PositionOf(event.bubble);
    const RescueBirdTheme bird = BirdOf(view.Play().board.Get(event.bubble).ID);
    if (event.cause == PopCause::Fall && !GlobalData::IsDragonLevel())
        SpawnBabyAt(place, bird);
    else
        SpawnBabyBirdAt(place, bird);
    // The bird itself has been spawned by now: a hidden event, a dragon level or an absent mother
    // only costs the treat.
    if (GlobalData::IsDragonLevel() || !mother || event.isHidden)
        return;
    // Odd values bring nothing; 2, 6 and 10 bring a fish, 4, 8 and 12 food.
    if (event.value % 4 == 2)
        SpawnFishAt(place);
    else if (event.value % 4 == 0)
        SpawnFoodAt(place);
}

Ref<BabyBirdItem> BabyBirds::LookFor(RescueBirdTheme theme) const {
    if (GlobalData::IsDragonLevel()) {
        std::vector<Ref<BabyBirdItem>> fighters;
        std::ranges::copy_if(babyBirdFaces, std::back_inserter(fighters), [](const Ref<BabyBirdItem>& each) {
            return Extensions::IsDragonBird(each->me);
        });
        // With no dragon bird among the faces the search goes on by theme, as on other levels.
        if (!fighters.empty())
            return ZibRandom::pickRandom(fighters);
    }
    const auto found =
        std::ranges::find_if(babyBirdFaces, [&](const Ref<BabyBirdItem>& each) { return each->me == theme; });
    if (found != babyBirdFaces.end())
        return *found;
    // An unknown theme still yields a bird, at random, so callers can use the result unchecked as
    // long as babyBirdFaces is not empty.
    ZibLog::Error("No bird found: " + TypeOf<RescueBirdTheme>().Format(&theme));
    return ZibRandom::pickRandom(babyBirdFaces);
}

Ref<BabyBirdController> BabyBirds::SpawnBabyBirdAt(Vec2 position, RescueBirdTheme theme) {
    const Ref<BabyBirdController> bird = babyBird->GetObject().Copy(&GetObject())->Get<BabyBirdController>();
    bird->GetObject().SetPosition(position);
    const Ref<Object> look = LookFor(theme)->GetObject().Copy(&bird->GetObject());
    // The controller takes its skeleton and type from the look, and its OnStarted uses both, so
    // this has to come before the bird is switched on.
    bird->InitializeForLevel(look->Get<BabyBirdItem>());
    bird->GetObject().SetActive(true);
    return bird;
}

Ref<CapturedBabyItem> BabyBirds::SpawnBabyAt(Vec2 position, RescueBirdTheme theme) {
    const Ref<CapturedBabyItem> fallen = CopyTo(position, baby);
    // The baby keeps its own skeleton component and only borrows the figure of the look. The look
    // itself is not copied.
    fallen->spineAnimation->SetFigure(LookFor(theme)->skeleton->figure);
    // The counter starts at 0 and grows with each baby, which gives every one its own row on
    // landing.
    fallen->Fall(babyCounter++);
    return fallen;
}

void BabyBirds::SpawnFishAt(Vec2 position) {
    const Ref<CapturedFishItem> caught = CopyTo(position, fish);
    // The eater is set before Move, and may be empty if this is called directly: only OnBoardEvent
    // checks for a mother.
    caught->eater = mother;
    caught->Move();
}

void BabyBirds::SpawnFoodAt(Vec2 position) {
    const Ref<CharacterItem>& eater = LevelCharacterManager::Instance()->selectedCharacter;
    // No character, or one without a mouth, means no food, and nothing is logged.
    if (!eater || !eater->mouth)
        return;
    const Ref<CapturedFoodItem> food = CopyTo(position, ZibRandom::pickRandom(foods));
    food->EndTransform = eater->mouth;
    food->Move();
}

} // namespace orbrush
