#pragma once

#include "tools/sound/patch.h"

namespace orbrush::synth {

constexpr int RATE = 44100;

struct Frame {
    float left = 0, right = 0;
};
using Samples = std::vector<Frame>;

struct Note {
    /// In semitones; 60 is C4, 69 is A4 at 440 Hz.
    double pitch = 60;
    /// How long it is held; many patches ring on.
    double seconds = 0.1;
    /// From 0 to 1: louder notes are also brighter.
    double strength = 0.75;

    auto operator<=>(const Note&) const = default;
};

Samples RenderNote(const Patch& patch, const Note& note);

} // namespace orbrush::synth
