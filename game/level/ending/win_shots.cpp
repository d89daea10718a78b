#include "game/level/ending/win_shots.h"

#include "engine/app/application.h"
#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_pfx_spawner.h"
#include "game/board/view/canon.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/level_hud.h"
#include "game/level/hud/particle_attractor.h"
#include "game/level/hud/score_text_effect.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<WinShots> WIN_SHOTS("WinShots");

constexpr int FEW = 13;                          // the last ones come more slowly
constexpr float PACE = 0.1f, SLOW_PACE = 0.125f; // seconds between two
constexpr float POINTS_FLIGHT = 0.4f;            // from the firework to the score
constexpr float LONGEST_FLIGHT = 5;
constexpr int COLORS = 5;

} // namespace

void WinShots::Describe(Members& m) {
    Component::Describe(m);
    m.Add("barrel", &WinShots::barrel).Required();
    m.Add("firework", &WinShots::firework);
    m.Add("points", &WinShots::points).Required();
}

Routine WinShots::FireAll() {
    const bool& isInHurry = Level().canSkipStarAnimation;
    const LevelPlay& play = Level().Play();
    while (play.ShotsLeft() > 0 && !isInHurry) {
        Fire();
        co_await Seconds(play.ShotsLeft() < FEW ? SLOW_PACE : PACE);
    }
    GiveRest();
    const double latest = App().clock.gameTime + LONGEST_FLIGHT;
    co_await Until([=, this, &isInHurry] {
        return bubblePFXReached == 0 || isInHurry || App().clock.gameTime > latest;
    });
}

void WinShots::Fire() {
    const int color = App().random.Range(1, COLORS + 1), reward = Level().Play().GiveWinBubbleReward();
    barrel->RotateCanon(App().random.Range(72.0f, 108.0f));
    barrel->Recoil();
    BaseManager::Instance()->PlayVaried(BaseManager::Instance()->ingameEffect.bubblethrow, 0.7f);
    ++bubblePFXReached;
    const Vec2 mouth = barrel->GetObject().Position().XY() + barrel->GetObject().Up() * 0.9f;
    Level().view->ShootUp(color, mouth, [=, this](Vec2 at) { Burst(color, reward, at); });
}

void WinShots::Burst(int color, int reward, Vec2 at) {
    BubblePfxSpawner& effects = *BubblePfxSpawner::Instance();
    if (const Ref<Object> shown = effects.Show(firework, at))
        for (const Ref<Particles>& part : shown->GetAllBelow<Particles>())
            part->color = effects.BurstColor(color - 1);
    BaseManager::Instance()->PlayBubbleBurst(burst++, 0.6f);
    ScoreTextEffect::Instance()->ShowScoreTxt(at, reward, false, 0);
    if (const Ref<ParticleAttractorLinear> stars = points->GetParticleAttractor()) {
        stars->GetObject().SetPosition(Vec3(at));
        stars->StartParticleAttractor(Level().gameSceneController->scoreObjCenter);
    }
    Delay(POINTS_FLIGHT, [=, this] {
        --bubblePFXReached;
        Level().hud->AddScore(reward);
    });
}

void WinShots::GiveRest() {
    int rest = 0;
    while (const int reward = Level().Play().GiveWinBubbleReward())
        rest += reward;
    Level().hud->AddScore(rest);
}

} // namespace orbrush
