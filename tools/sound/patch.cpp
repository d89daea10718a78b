#include "tools/sound/patch.h"

#include <functional>

namespace orbrush::synth {

namespace {

const std::map<std::string, Source> SOURCES = {{"sine", Source::Sine},   {"triangle", Source::Triangle},
                                               {"saw", Source::Saw},     {"pulse", Source::Pulse},
                                               {"noise", Source::Noise}, {"pluck", Source::Pluck}};

const std::map<std::string, FilterKind> FILTERS = {
    {"lowpass", FilterKind::Lowpass}, {"highpass", FilterKind::Highpass}, {"bandpass", FilterKind::Bandpass}};

struct Value {
    double Layer::*member;
    const char* what;
    double lowest, highest;
};

constexpr double LONGEST = 20;

/// Every word that sets plain numbers of a layer, with its numbers in order.
const std::map<std::string, std::vector<Value>> LAYER_WORDS = {
    {"level", {{&Layer::level, "the level", 0, 10}}},
    {"pan", {{&Layer::pan, "the place", -1, 1}}},
    {"wait", {{&Layer::wait, "the delay", 0, LONGEST}}},
    {"ratio", {{&Layer::ratio, "the multiple of the pitch", 0.01, 64}}},
    {"hertz", {{&Layer::hertz, "the fixed pitch", 1, 20000}}},
    {"detune", {{&Layer::detune, "the cents", -1200, 1200}}},
    {"glide",
     {{&Layer::glideFrom, "the semitones", -60, 60}, {&Layer::glideSeconds, "the time", 0, LONGEST}}},
    {"rise", {{&Layer::rise, "the rise a second", -10, 100}}},
    {"vibrato",
     {{&Layer::vibratoRate, "the rate", 0, 50},
      {&Layer::vibratoDepth, "the semitones", 0, 12},
      {&Layer::vibratoDelay, "the delay", 0, LONGEST}}},
    {"fm",
     {{&Layer::modulatorRatio, "the modulator's multiple", 0.01, 64},
      {&Layer::modulatorDepth, "the depth", 0, 50},
      {&Layer::modulatorSeconds, "the time in which it fades", 0, LONGEST}}},
    {"width", {{&Layer::pulseWidth, "the width", 0.05, 0.95}}},
    {"brightness", {{&Layer::brightness, "the brightness", 0, 1}}},
    {"attack", {{&Layer::attack, "the attack", 0, LONGEST}}},
    {"hold", {{&Layer::hold, "the hold", 0, LONGEST}}},
    {"decay", {{&Layer::decay, "the decay", 0.001, LONGEST}}},
    {"sustain", {{&Layer::sustain, "the sustain", 0, 1}}},
    {"release", {{&Layer::release, "the release", 0.001, LONGEST}}},
    {"follow", {{&Layer::follow, "the follow", 0, 2}}},
    {"tremolo", {{&Layer::tremoloRate, "the rate", 0, 50}, {&Layer::tremoloDepth, "the depth", 0, 1}}},
    {"drive", {{&Layer::drive, "the drive", 0, 20}}},
};

Filter ReadFilter(FilterKind kind, TextLine& line) {
    Filter filter;
    filter.kind = kind;
    // "x 6" is six times the pitch.
    filter.followsPitch = line.Peek() == "x";
    if (filter.followsPitch)
        line.Word("");
    filter.cutoff =
        line.Number("the cutoff", filter.followsPitch ? 0.1 : 10, filter.followsPitch ? 100 : 20000);
    return filter;
}

void ReadLayerWords(Layer& layer, TextLine& line) {
    while (!line.AtEnd()) {
        std::string word = line.Word("");
        if (auto values = LAYER_WORDS.find(word); values != LAYER_WORDS.end()) {
            for (const Value& value : values->second)
                layer.*value.member = line.Number(value.what, value.lowest, value.highest);
        } else if (auto filter = FILTERS.find(word); filter != FILTERS.end()) {
            layer.filters.push_back(ReadFilter(filter->second, line));
        } else if (word == "resonance" || word == "sweep") {
            if (layer.filters.empty())
                line.Fail("\"" + word + "\" needs a filter before it");
            Filter& last = layer.filters.back();
            if (word == "resonance") {
                last.resonance = line.Number("the resonance", 0.3, 60);
            } else {
                last.sweepFrom = line.Number("the multiple of the cutoff", 0.01, 100);
                last.sweepSeconds = line.Number("the time", 0.001, LONGEST);
            }
        } else if (word == "voices") {
            layer.voices = int(line.Number("the number of voices", 1, 9));
            layer.voicesSpread = line.Number("the cents", 0, 100);
        } else {
            line.Fail("unknown word \"" + word + "\"");
        }
    }
}

} // namespace

Patch ParsePatch(const std::string& name, const std::string& text, const std::string& file) {
    Patch patch{name, 1, {}, text};
    for (TextLine& line : SplitLines(text, file)) {
        if (line.Peek() == "volume") {
            line.Word("");
            patch.volume = line.Number("the volume", 0, 10);
            line.ExpectEnd();
            continue;
        }
        if (auto source = SOURCES.find(line.Peek()); source != SOURCES.end()) {
            line.Word("");
            patch.layers.emplace_back().source = source->second;
        }
        if (patch.layers.empty())
            line.Fail("a patch begins with an oscillator, not with \"" + line.Peek() + "\"");
        ReadLayerWords(patch.layers.back(), line);
    }
    if (patch.layers.empty())
        throw TextError(file + ":1: the patch has no oscillator");
    return patch;
}

const Patch& PatchFolder::Get(const std::string& name, const TextLine& asking) {
    auto known = patches.find(name);
    if (known != patches.end())
        return known->second;
    std::filesystem::path file = folder / (name + ".patch");
    if (!std::filesystem::exists(file))
        asking.Fail("there is no patch \"" + name + "\" in " + folder.string());
    return patches.emplace(name, ParsePatch(name, ReadText(file), file.string())).first->second;
}

} // namespace orbrush::synth
