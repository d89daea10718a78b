#include "engine/draw/text.h"
#include "engine/motion/particles/particles.h"
#include "game/core/store/setting.h"
#include "game/level/game_scene_controller.h"
#include "game/level/hud/particle_attractor.h"
#include "game/spare/ui/effects/grayout.h"
#include "game/ui/effects/prefab_spawner.h"
#include "game/ui/effects/shake_effect.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class EffectsTest : public ScreenTest {};

TEST_F(EffectsTest, WhatWasShakenStandsWhereItStood) {
    Object& thing = scene.Add("Thing");
    thing.SetLocalPosition({0.5f, 0.2f, 3});
    auto& shake = scene.Add("Shake").Add<ShakeEffect>();
    shake.shakeObj = {&thing};
    shake.Shake();
    Step(5);
    shake.Shake(); // once is enough
    EXPECT_NE(thing.LocalPosition(), Vec3(0.5f, 0.2f, 3));
    EXPECT_EQ(thing.LocalPosition().z, 3);
    StepSeconds(shake.duration);
    EXPECT_FALSE(shake.IsShaking());
    EXPECT_EQ(thing.LocalPosition(), Vec3(0.5f, 0.2f, 3));

    shake.Shake();
    Step(3);
    shake.GetObject().SetActive(false);
    EXPECT_EQ(thing.LocalPosition(), Vec3(0.5f, 0.2f, 3)) << "also when it is broken off";
}

TEST_F(EffectsTest, AnUnlockedControlLooksAsBefore) {
    Object& button = AddImage(canvas, "Button", 0, 0, 200, 80);
    auto& label = AddBox(button, "Label", 0, 0, 200, 80).Add<Text>();
    label.color = {1, 0, 0, 1};
    auto& grayout = button.Add<GrayoutExt>();
    grayout.lockMat = std::make_shared<Material>();
    grayout.SetUnLocked();
    EXPECT_EQ(label.color, Color(1, 0, 0, 1));
    grayout.SetLocked();
    grayout.SetLocked();
    EXPECT_EQ(label.color, Color(0.25f, 0.25f, 0.25f, 1));
    EXPECT_EQ(button.Get<Image>()->material, grayout.lockMat);
    grayout.SetUnLocked();
    EXPECT_EQ(label.color, Color(1, 0, 0, 1));
    EXPECT_FALSE(button.Get<Image>()->material);
}

TEST_F(EffectsTest, ASpawnerShowsItsEffectsAtEachPlaceForTheirLife) {
    Object& left = scene.Add("Left");
    Object& right = scene.Add("Right");
    auto& spawner = scene.Add("Spawner").Add<PrefabSpawner>();
    spawner.prefabToSpawn = {ObjectTemplate("effects/Snow"), ObjectTemplate("effects/Leaves")};
    spawner.spawnPositions = {&left, &right};
    spawner.maxLife = 1;
    spawner.Spawn();
    EXPECT_EQ(left.ChildCount(), 2u);
    EXPECT_EQ(right.ChildCount(), 2u);
    StepSeconds(1.1);
    EXPECT_EQ(left.ChildCount(), 0u);

    spawner.killType = SelfDestroy::DEACTIVATE;
    spawner.spawnType = PrefabSpawner::ANY;
    spawner.Spawn();
    StepSeconds(0.8);
    spawner.Spawn(); // the same ones, with a new life
    EXPECT_EQ(left.ChildCount(), 1u);
    StepSeconds(0.8);
    EXPECT_TRUE(left.Child(0).IsActive());
    StepSeconds(0.3);
    EXPECT_FALSE(left.Child(0).IsActive());
}

TEST_F(EffectsTest, WhoWantsNoAnimationsGetsNoneSpawned) {
    ZibSetting::Instance()->userSetting.animationOn = false;
    Object& object = scene.Add("Spawner");
    object.SetActive(false);
    auto& spawner = object.Add<PrefabSpawner>();
    spawner.prefabToSpawn = {ObjectTemplate("effects/Snow")};
    spawner.autoSpawnStopWithEnable = spawner.destroyFromSetting = true;
    const Ref<Object> gone = &object;
    object.SetActive(true);
    EXPECT_EQ(object.ChildCount(), 0u);
    Step();
    EXPECT_FALSE(gone);
}

TEST_F(EffectsTest, PointsFlyToTheScoreAndTheirAttractorsComeBack) {
    Object& score = scene.Add("Score");
    score.SetPosition({0, 3, 0});
    auto& controller = scene.Add("Controller").Add<GameSceneController>();
    controller.scoreParticle = &scene.Add("Light").Add<Particles>();
    controller.scoreParticle->Stop();
    auto& spawner = scene.Add("Spawner").Add<ParticleAttractorLinearSpawner>();
    spawner.particleAttractorLinear = ObjectTemplate("effects/ScorePoints");
    Step();

    std::vector<Ref<ParticleAttractorLinear>> lent;
    while (Ref<ParticleAttractorLinear> attractor = spawner.GetParticleAttractor()) {
        attractor->StartParticleAttractor(&score);
        lent.push_back(attractor);
    }
    EXPECT_EQ(lent.size(), 15u);
    bool hasArrived = false;
    for (int i = 0; i < 60; ++i) {
        Step();
        for (const Particle& particle : lent[0]->ps->Live())
            hasArrived = hasArrived || (particle.position - Vec2{0, 3}).Length() < 0.3f;
    }
    EXPECT_TRUE(hasArrived);
    EXPECT_TRUE(controller.scoreParticle->IsPlaying());
    StepSeconds(2);
    EXPECT_TRUE(spawner.GetParticleAttractor());
}

} // namespace
} // namespace orbrush
