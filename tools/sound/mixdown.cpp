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
constexpr size_t LONGEST_NOTE = 8; // seconds that most pieces ring on

struct Gain {
    float left, right;
    Gain operator*(double by) const { return {float(left * by), float(right * by)}; }
};

void Lay(const Samples& sound, size_t start, Gain gain, Samples& to) {
    to.resize(std::max(to.size(), start + sound.size()));
    for (size_t i = 0; i < sound.size(); ++i) {
        to[start + i].left += sound[i].left * gain.left;
        to[start + i].right += sound[i].right * gain.right;
    }
}

/// Notes go straight into the mix: two minutes of a track alone are 40 MB, which take longer than its notes.
void PlayTrack(const Track& track, Samples& mix, Samples& toRoom) {
    const Gain gain{float(track.volume * std::min(1.0, 1 - track.pan)),
                    float(track.volume * std::min(1.0, 1 + track.pan))};
    const auto lay = [&](const Samples& sound, size_t start) {
        Lay(sound, start, gain, mix);
        if (track.reverb > 0)
            Lay(sound, start, gain * track.reverb, toRoom);
    };
    Samples whole; // for the chorus, which moves through all of it
    std::map<Note, Samples> notes;
    for (const Event& event : track.events) {
        auto known = notes.find(event.note);
        if (known == notes.end())
            known = notes.emplace(event.note, RenderNote(*track.patch, event.note)).first;
        const size_t start = size_t(event.start * RATE);
        track.chorus > 0 ? Lay(known->second, start, {1, 1}, whole) : lay(known->second, start);
    }
    if (track.chorus > 0) {
        AddChorus(whole, track.chorus);
        lay(whole, 0);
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

/// Lifts bells, brushes and breath by up to 4 dB: a tune that is heard for long must not be dull.
void AddAir(Samples& samples, float Frame::*side) {
    constexpr float CORNER = 0.43f; // 4 kHz
    constexpr float AIR = 0.6f;
    float body = 0;
    for (Frame& frame : samples) {
        body += CORNER * (frame.*side - body);
        frame.*side += AIR * (frame.*side - body);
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
    size_t length = size_t(std::llround(piece.seconds * RATE));
    for (Samples* samples : {&mix, &toRoom})
        samples->reserve(length + LONGEST_NOTE * RATE);
    for (const Track& track : piece.tracks)
        PlayTrack(track, mix, toRoom);
    mix.resize(std::max(mix.size(), length) + size_t(piece.roomSeconds * 1.2 * RATE));
    AddRoom(toRoom, piece.roomSeconds, mix);
    Warm(mix, &Frame::left);
    Warm(mix, &Frame::right);
    if (piece.loops) {
        AddAir(mix, &Frame::left);
        AddAir(mix, &Frame::right);
        Wrap(mix, length);
    }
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
