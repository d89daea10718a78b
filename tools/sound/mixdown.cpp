#include "tools/sound/mixdown.h"

#include "tools/sound/loudness.h"
#include "tools/sound/room.h"

#include <algorithm>
#include <cmath>

namespace orbrush::synth {

namespace {

/// No sample of a finished sound exceeds it.
constexpr float CEILING = 0.89f;
/// Below this share of the ceiling nothing is bent.
constexpr float KNEE = 0.6f;

Samples PlayTrack(const Track& track) {
    std::map<Note, Samples> notes;
    Samples samples;
    for (const Event& event : track.events) {
        auto known = notes.find(event.note);
        if (known == notes.end())
            known = notes.emplace(event.note, RenderNote(*track.patch, event.note)).first;
        const Samples& note = known->second;
        size_t start = size_t(event.start * RATE);
        samples.resize(std::max(samples.size(), start + note.size()));
        for (size_t i = 0; i < note.size(); ++i) {
            samples[start + i].left += note[i].left;
            samples[start + i].right += note[i].right;
        }
    }
    if (track.chorus > 0)
        AddChorus(samples, track.chorus);
    return samples;
}

void Add(const Samples& from, double volume, double pan, Samples& to) {
    float left = float(volume * std::min(1.0, 1 - pan)), right = float(volume * std::min(1.0, 1 + pan));
    to.resize(std::max(to.size(), from.size()));
    for (size_t i = 0; i < from.size(); ++i) {
        to[i].left += from[i].left * left;
        to[i].right += from[i].right * right;
    }
}

/// Takes away the rumble that only strains a loudspeaker, and rounds off the highest tones, which tire the
/// ear.
void Warm(Samples& samples, float Frame::*side) {
    constexpr float DEEP = 0.0043f; // 30 Hz
    constexpr float HIGH = 0.72f;   // 9 kHz
    float rumble = 0, soft = 0;
    for (Frame& frame : samples) {
        rumble += DEEP * (frame.*side - rumble);
        soft += HIGH * (frame.*side - rumble - soft);
        frame.*side = soft;
    }
}

/// Whatever rings beyond the end is laid over the start, as if the piece had been playing before.
void Wrap(Samples& samples, size_t length) {
    for (size_t i = length; i < samples.size(); ++i) {
        samples[i % length].left += samples[i].left;
        samples[i % length].right += samples[i].right;
    }
    samples.resize(length);
}

void CutSilence(Samples& samples) {
    constexpr float HEARD = 0.0006f;
    constexpr size_t FADE = 1024;
    size_t end = samples.size();
    while (end > 0 && std::abs(samples[end - 1].left) < HEARD && std::abs(samples[end - 1].right) < HEARD)
        --end;
    samples.resize(std::min(samples.size(), end + FADE));
    for (size_t i = 0; i < std::min(FADE, samples.size()); ++i) {
        float gain = float(i) / float(FADE);
        Frame& frame = samples[samples.size() - 1 - i];
        frame.left *= gain;
        frame.right *= gain;
    }
}

float Bend(float sample) {
    float size = std::abs(sample) / CEILING;
    if (size <= KNEE)
        return sample;
    return std::copysign(CEILING * (KNEE + (1 - KNEE) * std::tanh((size - KNEE) / (1 - KNEE))), sample);
}

} // namespace

Samples MixDown(const Piece& piece) {
    Samples mix, toRoom;
    for (const Track& track : piece.tracks) {
        Samples samples = PlayTrack(track);
        Add(samples, track.volume, track.pan, mix);
        Add(samples, track.volume * track.reverb, track.pan, toRoom);
    }
    size_t length = size_t(std::llround(piece.seconds * RATE));
    mix.resize(std::max(mix.size(), length) + size_t(piece.roomSeconds * 1.2 * RATE));
    AddRoom(toRoom, piece.roomSeconds, mix);
    Warm(mix, &Frame::left);
    Warm(mix, &Frame::right);
    if (piece.loops)
        Wrap(mix, length);
    double loudness = piece.loops ? Loudness(mix) : LoudestMoment(mix);
    double gain = std::pow(10, (piece.loudness - loudness) / 20);
    // A sharp sound may be quieter than asked for, rather than be squashed.
    double highest = Peak(mix);
    if (highest > 0)
        gain = std::min(gain, 1.3 * CEILING / highest);
    for (Frame& frame : mix)
        frame = {Bend(float(frame.left * gain)), Bend(float(frame.right * gain))};
    if (!piece.loops)
        CutSilence(mix);
    return mix;
}

} // namespace orbrush::synth
