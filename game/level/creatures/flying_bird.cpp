#include "game/level/creatures/flying_bird.h"

#include "engine/draw/pictures.h"
#include "engine/motion/particles/particles.h"
#include "engine/motion/path_mover.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/setting.h"
#include "game/economy/app_config.h"
#include "game/economy/unlock_manager.h"
#include "game/level/creatures/game_scene_loader.h"
#include "game/progress/global_data.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<FlyingBird> FLYING_BIRD("FlyingBird");

struct BirdNews {
    Ref<FlyingBird> instance;
};

const char* FeatherOf(Animals kind) {
    switch (kind) {
    case Animals::Bg_Creature_2:
        return "effects/feather_sketch";
    case Animals::Bg_Creature_3:
        return "effects/feather_minty";
    case Animals::Bg_Creature_4:
        return "effects/feather_rosy";
    default:
        return "effects/feather_violet";
    }
}

} // namespace

void FlyingBird::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, FlyingBird, isTest, chance, birdHitPFX);
    m.Operation("ScreenPoint", &FlyingBird::ScreenPoint);
    m.Operation("OffScreenPoint", &FlyingBird::OffScreenPoint);
}

Ref<FlyingBird> FlyingBird::Instance() {
    return App().Service<BirdNews>().instance;
}

void FlyingBird::OnCreated() {
    if (!Instance())
        App().Service<BirdNews>().instance = this;
    myAnimals = GetObject().GetAllBelow<AnimalItem>(true);
}

void FlyingBird::OnDisabled() {
    if (bird)
        bird->GetObject().SetActive(false);
    bird = nullptr;
    isAlive = false;
    CancelDelays();
}

void FlyingBird::InitializeBird() {
    const bool isWanted = !ZibSetting::HasUserSetting() || ZibSetting::Instance()->userSetting.animalOn;
    const bool wasHit =
        GameSceneLoader::HasInstance() && GameSceneLoader::Instance()->IsBirdHit(GlobalData::Level());
    std::vector<Ref<AnimalItem>> unlocked;
    for (const Ref<AnimalItem>& animal : myAnimals) {
        animal->GetObject().SetActive(false);
        if (UnlockManager::Instance()->IsUnlocked(animal->me))
            unlocked.push_back(animal);
    }
    const bool comes =
        isWanted && !wasHit && App().random.Unit() <= chance.value_or(AppConfig::BIRD_SHOW_PERCENTAGE / 100);
    if (!comes || unlocked.empty())
        return GetObject().SetActive(false);

    isPause = false;
    isAlive = true;
    bird = unlocked[size_t(App().random.Range(0, int(unlocked.size())))];
    birdMover = bird->GetObject().GetAbove<PathMover>();
    const float speed = AppConfig::GetBirdSpeed(GlobalData::Level());
    bird->GetObject().SetActive(true);
    if (Ref<Skeleton> skeleton = bird->GetObject().GetBelow<Skeleton>(true))
        skeleton->timeScale = (speed - 1) * 0.2f + 1;
    PlayAnim("Flying");
    if (birdMover) {
        birdMover->speed = speed;
        birdMover->Start();
    }
}

void FlyingBird::PlayAnim(const std::string& name) {
    const Ref<Skeleton> skeleton = bird ? bird->GetObject().GetBelow<Skeleton>(true) : nullptr;
    if ((!skeleton || !skeleton->Play(name, true)) && bird)
        bird->GetObject().SetActive(false);
}

void FlyingBird::Rest() {
    birdMover->Pause();
    birdMover->GetObject().SetLocalAngles({});
    PlayAnim("FlyingDown"); // flutters on the spot: there is nothing to stand on
    Delay(isTest ? 5 : App().random.Range(15.0f, 25.0f), [this] { ResumeAnim(); });
}

void FlyingBird::ResumeAnim() {
    if (!isAlive)
        return;
    PlayAnim("Flying");
    if (!isPause)
        birdMover->Resume();
}

void FlyingBird::OnGamePause(bool pause) {
    isPause = pause;
    if (birdMover && isAlive)
        pause ? birdMover->Pause() : birdMover->Resume();
}

bool FlyingBird::IsHitByBubble(Vec2 bubblePosition) const {
    return isAlive && birdMover &&
           (birdMover->GetObject().Position().XY() - bubblePosition).Length() < HIT_RADIUS;
}

void FlyingBird::ShowBirdBrust() {
    if (!isAlive)
        return;
    isAlive = false;
    birdMover->Stop();
    const Vec2 at = birdMover->GetObject().Position().XY();
    if (birdHitPFX) {
        birdHitPFX->sprites.assign(1, App().pictures->Find(FeatherOf(bird->me)));
        birdHitPFX->GetObject().SetPosition(at);
        birdHitPFX->GetObject().SetActive(true);
        birdHitPFX->Play();
    }
    bird->GetObject().SetActive(false);
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->ingameEffect.plusOneBubbleSound, 0.65f);
    App().obscuredStore->Together([at] {
        if (GameSceneLoader::HasInstance())
            GameSceneLoader::Instance()->BirdHit();
        BirdIsDead(at);
    });
    Delay(BURST_TIME, [this] { GetObject().SetActive(false); });
}

} // namespace orbrush
