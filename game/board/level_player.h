#pragma once

#include "game/board/level_play.h"

#include <memory>
#include <optional>

namespace orbrush {

/// How well somebody plays.
struct PlayerSkill {
    const char* name;
    float aimError;  // degrees, the usual miss of the aim
    float judgement; // 0 sees everything equal, 1 always takes the best shot that was seen
    float sight;     // share of the places that are looked at
    float banks;     // share of the shots over a wall that are thought of
    bool seesFalls;  // reckons with what falls, not only with what pops
    bool swaps;      // uses the waiting bubble
    bool plansAhead; // weighs the next shot, too

    static const PlayerSkill GOOD, AVERAGE, CARELESS;
};

/// Plays levels by their real rules, as a person would: it looks at where shots can land, weighs what
/// they do, and aims a little beside the mark. Checks levels and stands in for a player in tests.
class LevelPlayer {
public:
    LevelPlayer(const PlayerSkill& skill, uint64_t seed) : skill(skill), random(seed) {}

    struct Choice {
        float angle = 90;
        bool swap = false;
        float value = 0;
    };
    Choice ChooseShot(const LevelPlay& play);
    void PlayTurn(LevelPlay& play);
    /// Shoots until the level ends.
    void Play(LevelPlay& play);

private:
    struct Target {
        Cell cell;
        float from, to; // the angles that lead there
        int bounces;
    };
    void FindWays(const LevelPlay& play);
    void FindTargets(const LevelPlay& play);
    Choice PlanAhead(const LevelPlay& play);
    float ValueOf(const LevelPlay& play, const Target& target, bool swap);
    float Normal();

    PlayerSkill skill;
    Random random;
    std::vector<BubbleBoard::Landing> landings; // one for each way
    std::vector<Target> targets;
    std::vector<Choice> choices; // the best first
    std::optional<LevelPlay> trial;
    struct Way {
        float angle;
        BubbleBoard::FreeFlight flight;
    };
    std::shared_ptr<const std::vector<Way>> ways; // that the aim sweeps over, from the same cannon
    Vec2 cannon;
    std::unique_ptr<LevelPlayer> follower; // weighs the next shot
};

} // namespace orbrush
