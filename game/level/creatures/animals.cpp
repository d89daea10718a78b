/*
 * Hides creatures that are locked or not wanted, and sends one unlocked creature across the level
 * at random intervals. When the walk is enabled it collects the unlocked animators, settles on one
 * of them and starts a chain in which ShowAnimal schedules its own next run. The points of the
 * path call back into the walk, to pause it or to switch the mover off at the far end. Items and
 * walk share one test of the player's setting.
 */
#include "game/level/creatures/animals.h"

#include "engine/motion/animator/animator.h"
#include "engine/motion/path_mover.h"
#include "game/core/log.h"
#include "game/core/store/setting.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/global_data.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<AnimalItem> ANIMAL_ITEM("AnimalItem");
const ComponentName<AnimalAnimator> ANIMAL_ANIMATOR("AnimalAnimator");
const ComponentName<AnimalWalk> ANIMAL_WALK("AnimalWalk");

// Without a settings instance creatures count as wanted.
bool WantsAnimals() {
    return !ZibSetting::HasUserSetting() || ZibSetting::Instance()->userSetting.animalOn;
}

} // namespace

// --- An item

void AnimalItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, AnimalItem, me, unlockedOnly, respectAnimalSetting);
}

void AnimalItem::OnCreated() {
    if (me == Animals::None)
        ZibLog::Error(GetObject().name + " is wrong. ");
}

void AnimalItem::OnEnabled() {
    const bool isLocked = unlockedOnly && !UnlockManager::Instance()->IsUnlocked(me);
    if (isLocked || (respectAnimalSetting && !WantsAnimals()))
        GetObject().SetActive(false);
}

// --- The walk

void AnimalAnimator::Describe(Members& m) {
    Component::Describe(m);
    m.Add("me", &AnimalAnimator::me);
}

void AnimalAnimator::SetVal(bool val) {
    // An object that is not active in the tree is left alone, so ShowAnimal has to enable the
    // animal before it calls StartAnim.
    if (Ref<Animator> anim = GetObject().Get<Animator>(); anim && GetObject().IsActiveInTree())
        anim->SetBool("Show", val);
}

void AnimalWalk::Describe(Members& m) {
    Component::Describe(m);
    m.Add("isTest", &AnimalWalk::isTest);
    m.Operation("GameOver", &AnimalWalk::GameOver);
    m.Operation("PauseAnim", &AnimalWalk::PauseAnim);
    m.Operation("LeftCorner", &AnimalWalk::LeftCorner);
    m.Operation("RightCorner", &AnimalWalk::RightCorner);
}

void AnimalWalk::OnCreated() {
    animalMover = GetObject().GetBelow<PathMover>(true);
    myAnimals = GetObject().GetAllBelow<AnimalAnimator>(true);
}

void AnimalWalk::OnEnabled() {
    CancelDelays();
    isGameOver = false;
    unlockedAnims.clear();
    for (const Ref<AnimalAnimator>& each : myAnimals) {
        each->GetObject().SetActive(false);
        if (UnlockManager::Instance()->IsUnlocked(each->me))
            unlockedAnims.push_back(each);
    }
    // SetAnimalForLevel may draw an index from unlockedAnims, so it must not be reached with an
    // empty list.
    if (!WantsAnimals() || unlockedAnims.empty())
        return GetObject().SetActive(false);
    SetAnimalForLevel();
    Delay(isTest ? 1 : App().random.Range(7.0f, 12.0f), [this] { ShowAnimal(); });
}

void AnimalWalk::EnableAnimal(AnimalAnimator* shown) {
    for (const Ref<AnimalAnimator>& each : unlockedAnims)
        each->GetObject().SetActive(each == shown);
}

/// The level that opens a kind shows it; else the same one comes again and again.
void AnimalWalk::SetAnimalForLevel() {
    const Animals opened = UnlockManager::Instance()->ToUnlockAnimal(GlobalData::Level(), false);
    auto found = std::find_if(unlockedAnims.begin(), unlockedAnims.end(),
                              [opened](auto& each) { return opened != Animals::None && each->me == opened; });
    if (found != unlockedAnims.end())
        animal = *found;
    else if (!animal)
        animal = unlockedAnims[size_t(App().random.Range(0, int(unlockedAnims.size())))];
}

void AnimalWalk::ShowAnimal() {
    // The end of the game is noticed only when a delay runs out: a walk already under way goes on,
    // and the chain stops because this return schedules nothing more.
    if (isGameOver || !animal)
        return;
    isStraight = App().random.Range(0, 2) == 1;
    EnableAnimal(animal.Get());
    animal->StartAnim();
    animalMover->GetObject().SetActive(true); // the last walk has ended out of sight
    animalMover->reverse = !isStraight;
    animalMover->GetObject().SetLocalAngles({0, isStraight ? 180.0f : 0.0f, 0});
    animalMover->Start();
    // This wait runs from the start of the walk, not from its end, and includes its pauses.
    Delay(isTest ? App().random.Range(18.0f, 22.0f) : App().random.Range(40.0f, 60.0f),
          [this] { ShowAnimal(); });
}

void AnimalWalk::PauseAnim(float delay) {
    animalMover->Pause();
    animal->StopAnim();
    Delay(delay, [this] {
        animal->StartAnim();
        animalMover->Resume();
    });
}

// Each corner is the entrance for one direction and the exit for the other. A straight walk stays
// on here and is switched off at RightCorner; a reversed one ends here.
void AnimalWalk::LeftCorner() {
    animalMover->GetObject().SetActive(isStraight);
}

void AnimalWalk::RightCorner() {
    animalMover->GetObject().SetActive(!isStraight);
}

} // namespace orbrush
