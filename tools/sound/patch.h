#pragma once

#include "tools/sound/text_lines.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush::synth {

enum class Source { Sine, Triangle, Saw, Pulse, Noise, Pluck };
enum class FilterKind { Lowpass, Highpass, Bandpass };

struct Filter {
    FilterKind kind = FilterKind::Lowpass;
    double cutoff = 1000;
    /// The cutoff is a multiple of the note's pitch, not hertz.
    bool followsPitch = false;
    double resonance = 0.7;
    /// It starts at this multiple of the cutoff and reaches it within `sweepSeconds`.
    double sweepFrom = 1;
    double sweepSeconds = 0;
};

/// One oscillator with all that shapes it. README.md beside this file explains every word.
struct Layer {
    Source source = Source::Sine;
    double level = 1;
    double pan = 0;
    double wait = 0;

    double ratio = 1;
    double hertz = 0;
    double detune = 0;
    double glideFrom = 0, glideSeconds = 0;
    double rise = 0;
    double vibratoRate = 0, vibratoDepth = 0, vibratoDelay = 0;
    int voices = 1;
    double voicesSpread = 0;

    double modulatorRatio = 0, modulatorDepth = 0, modulatorSeconds = 0;
    double pulseWidth = 0.5;
    double brightness = 0.5;

    double attack = 0.003;
    double hold = 0;
    double decay = 0;
    double sustain = -1;
    double release = -1;
    double follow = 0;

    double tremoloRate = 0, tremoloDepth = 0;
    double drive = 0;
    std::vector<Filter> filters;
};

/// An instrument: layers that sound together.
struct Patch {
    std::string name;
    double volume = 1;
    std::vector<Layer> layers;
    /// What it was read from: decides whether a sound must be rendered anew.
    std::string text;
};

Patch ParsePatch(const std::string& name, const std::string& text, const std::string& file);

/// The patches of a folder, each read when it is first asked for.
class PatchFolder {
public:
    explicit PatchFolder(std::filesystem::path folder) : folder(std::move(folder)) {}
    /// Fails at the asking line when there is no such patch.
    const Patch& Get(const std::string& name, const TextLine& asking);

private:
    std::filesystem::path folder;
    std::map<std::string, Patch> patches;
};

} // namespace orbrush::synth
