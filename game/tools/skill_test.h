#pragma once

#include <string>

namespace orbrush {

/// Tells testers what a grade from -10 to 10 does to a level's shots.
class TestZibSkillProfilerSkill {
public:
    int level = 1, skill = 0;

    /// Drawn anew when one of them has changed: the same grade weighs a little more or less each time.
    const std::string& Result();

private:
    std::string Draw() const;
    int preLevel = 0, preSkill = 0;
    std::string result;
};

} // namespace orbrush
