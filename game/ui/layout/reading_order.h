#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Turns what stands on and below its object the other way round while the player's language is written from
/// right to left: a picture that stands before its text, a list's columns, a row of days. Pictures themselves
/// stay as they are, but for those that point along the line.
class ReadingOrder final : public Component {
public:
    bool turnsPicture = false; // all of it is a picture that points somewhere: an arrow, a bubble's tail
    bool isTurned = false;     // a copy is as its original was

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void Follow();
};

} // namespace orbrush
