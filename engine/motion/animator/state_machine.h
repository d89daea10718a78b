#pragma once

#include "engine/motion/animator/clip.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// What an animator can be asked and told: triggers count as whole numbers that go back to 0 when used.
struct AnimatorParameter {
    enum Kind : unsigned char { Trigger, Bool, Int } kind;
    std::string name;
    int start = 0;
};

/// The states of an animator and the ways between them.
struct StateMachine {
    struct State {
        std::string name;
        std::shared_ptr<const Clip> clip; // null: it only waits
        float speed = 1;
    };
    struct Condition {
        int parameter;
        char comparison; // = ! < >
        int value;
    };
    struct Way {
        int from = -1; // -1: from all
        int to = 0;
        std::vector<Condition> conditions;
        float after = -1;   // seconds in the state; below 0 at once
        bool atEnd = false; // of the clip
        float blend = 0;    // seconds that the change takes
    };

    std::string name;
    std::vector<AnimatorParameter> parameters;
    std::vector<State> states; // the first is the one it starts in
    std::vector<Way> ways;

    int FindState(std::string_view name) const; // -1: none
    int FindParameter(std::string_view name) const;
};

} // namespace orbrush
