/*
 * A subclass notes each AddEvents as + and each RemoveEvents as -, and the whole diary is read
 * once at the end.
 */
#include "game/spare/core/events_behaviour.h"
#include "tests/support/world_fixture.h"

namespace orbrush {
namespace {

struct Listening : ZibEventsBehaviour {
    void AddEvents() override { diary += "+"; }
    void RemoveEvents() override { diary += "-"; }
    static inline std::string diary;
};

using EventsBehaviour = WorldTest;

TEST_F(EventsBehaviour, ListensWhileTheGameIsInFront) {
    Listening::diary.clear();
    Listening& listening = scene.Add("a").Add<Listening>();
    // Seven calls leave four marks: this early EnsureAdd and the first frame share one +, and Quit
    // after Pause adds no second -.
    listening.EnsureAdd(); // somebody needs it before its first frame
    Step();
    world.Pause(true);
    world.Quit();
    world.Pause(false);
    listening.GetObject().Destroy();
    Step();
    EXPECT_EQ(Listening::diary, "+-+-");
}

} // namespace
} // namespace orbrush
