/*
 * Runs particle effects through simulated seconds and checks how many particles live, where they
 * are and when an effect counts as over. An effect built here is set up on an object that is
 * switched off, and switching it on starts it, so the first burst already goes by the test's
 * settings. The expected counts follow from rate times time plus the bursts that have come due.
 */
#include "engine/motion/particles/particles.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class ParticlesTest : public GameTest {
protected:
    Object& object = OpenScene().Add("Effect");
    // The life of 10 seconds is set before the test's own settings, so a test can shorten it.
    Particles& Make(std::function<void(Particles&)> set) {
        object.SetActive(false);
        Particles& particles = object.Add<Particles>();
        particles.life = 10;
        set(particles);
        object.SetActive(true);
        return particles;
    }
};

TEST_F(ParticlesTest, SendsOutWhatRateAndBurstsTell) {
    Particles& particles = Make([](Particles& p) {
        p.duration = 2;
        p.rate = 10;
        p.bursts = {{0, 5, 5}, {1, 3, 3}};
    });
    EXPECT_EQ(particles.Live().size(), 5u) << "at once";
    StepSeconds(0.95);
    EXPECT_EQ(particles.Live().size(), 5u + 9);
    // Sending ended after 2 seconds: 2 x 10 from the rate plus both bursts, and no particle is 10
    // seconds old yet.
    StepSeconds(5);
    EXPECT_EQ(particles.Live().size(), 5u + 3 + 20);
    particles.Play();
    EXPECT_EQ(particles.Live().size(), 5u) << "from its beginning";
}

TEST_F(ParticlesTest, LoopsUntilItIsStoppedAndHoldsItsMost) {
    Particles& particles = Make([](Particles& p) {
        p.loop = true;
        p.life = 0.45f;
        p.bursts = {{0.5f, 4, 4}};
        p.maxCount = 3;
    });
    // The burst of 4 at 0.5 s is cut to 3. At 0.75 s they are 0.25 s old; at 1 s they are past
    // their life of 0.45 s.
    for (int round = 0; round < 3; ++round) {
        StepSeconds(0.75);
        EXPECT_EQ(particles.Live().size(), 3u) << round;
        StepSeconds(0.25);
        EXPECT_EQ(particles.Live().size(), 0u) << round;
    }
    particles.Stop();
    StepSeconds(0.75);
    EXPECT_FALSE(particles.IsPlaying());
}

TEST_F(ParticlesTest, EndsTogetherWithAllThatBelongsToIt) {
    Make([&](Particles& p) {
        p.duration = 0.1f;
        p.life = 0.1f;
        p.bursts = {{0, 1, 1}};
        p.whenDone = WhenDone::Hide;
        Particles& below = object.AddChild("Below").Add<Particles>();
        below.duration = 1;
        below.life = 0.5f;
        below.rate = 20;
    });
    // The child sends for 1 s and its last particles live 0.5 s more, so the whole ends at about
    // 1.5 s, between these two checks.
    StepSeconds(1.4);
    EXPECT_TRUE(object.IsActive());
    StepSeconds(0.2);
    EXPECT_FALSE(object.IsActive());
    object.SetActive(true); // taken from its pool again
    StepSeconds(0.5);
    EXPECT_TRUE(object.IsActive());
}

TEST_F(ParticlesTest, StayInTheWorldWhileTheirObjectMovesOn) {
    Particles& particles = Make([](Particles& p) {
        p.bursts = {{0, 1, 1}};
        p.inWorld = true;
        p.gravity = {0, -100}; // one unit of the world
    });
    object.SetPosition({50, 0, 0});
    StepSeconds(1);
    ASSERT_EQ(particles.Live().size(), 1u);
    // A second of falling at one unit per second squared gives 0.5 units, and the object's move to
    // x 50 doesn't drag the particle along.
    EXPECT_NEAR(particles.Live()[0].position.x, 0, 0.001f);
    EXPECT_NEAR(particles.Live()[0].position.y, -0.5f, 0.02f);
    particles.Live()[0].position = {7, 7};
    Step();
    EXPECT_NEAR(particles.Live()[0].position.x, 7, 0.001f);
}

TEST_F(ParticlesTest, MovesByHandWhileTheGameStands) {
    Particles& particles = Make([](Particles& p) { p.rate = 60; });
    app->clock.timeScale = 0;
    // Step adds no game time here, so the 30 calls of Simulate alone make half a second, which is
    // 30 particles.
    for (int i = 0; i < 30; ++i) {
        Step();
        particles.Simulate(1 / 60.0f);
    }
    EXPECT_NEAR(int(particles.Live().size()), 30, 1);
    app->clock.timeScale = 1;
    StepSeconds(0.25);
    EXPECT_NEAR(int(particles.Live().size()), 45, 2) << "it goes on by itself";
}

TEST_F(ParticlesTest, TheSameSeedGivesTheSameEffect) {
    auto run = [&] {
        app->random.Seed(5);
        Ref<Object> effect = app->templates.Make("effects/Confetti");
        StepSeconds(0.5);
        Vec2 sum;
        for (Ref<Particles>& each : effect->GetAllBelow<Particles>())
            for (Particle& particle : each->Live())
                sum += particle.position;
        effect->Destroy();
        return sum;
    };
    const Vec2 first = run();
    EXPECT_EQ(first, run());
    // A sum of zero would mean that two empty effects had been compared.
    EXPECT_NE(first, Vec2());
}

} // namespace
} // namespace orbrush
