/*
 * Renders one note of a patch as stereo samples, by adding up the voices of its layers. Each Voice
 * makes a raw sample from a wave, noise or a String, sends it through its filters and drive,
 * shapes it with its Envelope and adds it to the common buffer. Control runs ahead of each block
 * of CONTROL samples and sets the step, depth, tremolo and cutoffs that the code for single
 * samples then uses. All chance comes from seeds derived from the pitch, so the same note always
 * sounds the same.
 */
#include "tools/sound/synth.h"

#include <algorithm>
#include <cmath>
#include <memory>

namespace orbrush::synth {

namespace {

/// Pitch, filters and modulation are worked out once for so many samples.
constexpr int CONTROL = 16;
/// A decay or release time is the time in which a sound falls by 60 dB.
constexpr double FALL = 6.9078;

/// The sine of a full turn at 1, good to a millionth and far faster than the library's.
float Sine(double turns) {
    // Wrapped to half a turn either way, then folded to a quarter: 0.4 becomes 0.1, which has the
    // same sine. Further out the short series would drift from the true value.
    float x = float(turns - std::floor(turns + 0.5));
    if (x > 0.25f)
        x = 0.5f - x;
    else if (x < -0.25f)
        x = -0.5f - x;
    float angle = x * float(2 * M_PI), square = angle * angle;
    return angle *
           (1 + square * (-1 / 6.0f + square * (1 / 120.0f + square * (-1 / 5040.0f + square / 362880))));
}

class Noise {
public:
    // Voices get seeds that follow each other; the multiplication spreads them far apart.
    explicit Noise(uint32_t seed) : state(seed * 2654435761u + 12345) {}
    float Next() {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        // Read as a signed number, the state gives values from -1 to 1.
        return float(int32_t(state)) / 2147483648.0f;
    }

private:
    uint32_t state;
};

/// Rounds a saw's edge, so that it has no tones above the audible ones.
double EdgeRounding(double phase, double step) {
    // Only the sample on either side of the jump is changed. With a step of 0.1, phase 0.95 gives
    // 0.25 and phase 0.05 gives -0.25, so the saw passes through 0.65 and -0.65 instead of 0.9 and
    // -0.9. The step must stay below 0.5, or the two zones would overlap.
    if (phase < step) {
        phase /= step;
        return phase + phase - phase * phase - 1;
    }
    if (phase > 1 - step) {
        phase = (phase - 1) / step;
        return phase * phase + phase + phase + 1;
    }
    return 0;
}

double Saw(double phase, double step) {
    return 2 * phase - 1 - EdgeRounding(phase, step);
}

/// A state variable filter, steady also when its cutoff moves fast.
class RunningFilter {
public:
    explicit RunningFilter(const Filter& filter) : filter(filter) {}

    void Tune(double pitch, double time, double strength) {
        double cutoff = filter.cutoff * (filter.followsPitch ? pitch : 1);
        // The factor starts at sweepFrom and closes in on 1: from 3 it has come down to about 1.02
        // after sweepSeconds.
        if (filter.sweepSeconds > 0)
            cutoff *= std::pow(filter.sweepFrom, std::exp(-4 * time / filter.sweepSeconds));
        // A strength of 0.75 leaves the cutoff as it is; softer notes are duller, louder ones
        // brighter.
        if (filter.kind == FilterKind::Lowpass)
            cutoff *= 0.55 + 0.6 * strength;
        // At half the sample rate the tangent below would grow without bound.
        cutoff = std::clamp(cutoff, 10.0, 0.45 * RATE);
        g = float(std::tan(M_PI * cutoff / RATE));
        k = float(1 / filter.resonance);
        // Solves the filter's feedback within the same sample, so that no delay upsets it at high
        // cutoffs.
        a = 1 / (1 + g * (g + k));
    }

    float Next(float input) {
        // Not yet the high-pass output, which also needs the band taken off. The two states
        // outlive each Tune, so a moving cutoff doesn't restart the filter.
        float high = input - second;
        float band = a * (first + g * high), low = second + g * band;
        first = 2 * band - first;
        second = 2 * low - second;
        switch (filter.kind) {
        case FilterKind::Lowpass:
            return low;
        case FilterKind::Highpass:
            return input - k * band - low;
        case FilterKind::Bandpass:
            return k * band;
        }
        return 0;
    }

private:
    const Filter& filter;
    float g = 0, k = 1, a = 1, first = 0, second = 0;
};

class Envelope {
public:
    Envelope(const Layer& layer, const Note& note) {
        // Higher notes fade faster: with a follow of 1, each octave above C4 halves the decay
        // time.
        double fade = std::pow(2, -layer.follow * (note.pitch - 60) / 12);
        // A negative sustain means none was given: a layer with a decay then fades to nothing, one
        // without is held at full level.
        sustain = layer.sustain >= 0 ? layer.sustain : layer.decay > 0 ? 0 : 1;
        // At least one sample, because Next divides by it.
        attack = std::max(1.0, layer.attack * RATE);
        hold = layer.hold * RATE;
        // The factor for one sample; after the decay time the product has come down to a
        // thousandth.
        decay = layer.decay > 0 ? std::exp(-FALL / (layer.decay * fade * RATE)) : 1;
        // What fades by itself rings on after its key is let go, unless its patch damps it.
        bool rings = sustain == 0 && layer.release < 0;
        // The huge end keeps the release from ever starting. Otherwise even the shortest note gets
        // through its attack first.
        end = rings ? 1e12 : std::max(note.seconds * RATE, attack);
        release = std::exp(-FALL / ((layer.release < 0 ? 0.08 : layer.release) * RATE));
        double self = attack + hold + layer.decay * fade * RATE;
        length = int(rings ? self : end + (layer.release < 0 ? 0.08 : layer.release) * RATE);
        // With nothing to sustain, the sound is over after its own decay, however long the key is
        // held.
        if (sustain == 0)
            length = std::min(length, int(self));
    }

    int Length() const { return length; }

    float Next() {
        double value;
        if (time < attack) {
            double part = time / attack;
            // This curve is level at both ends, so the attack neither starts nor stops with a
            // kink.
            value = part * part * (3 - 2 * part);
        } else {
            value = sustain + (1 - sustain) * fall;
            if (time >= attack + hold)
                fall *= decay;
        }
        // The release multiplies the level reached so far, so it can set in during the decay
        // without a jump.
        if (time >= end)
            value *= let *= release;
        // The last 60 dB down is not yet silence: the very end is faded.
        double left = length - time;
        if (left < FADE)
            value *= left / FADE;
        ++time;
        return float(value);
    }

private:
    static constexpr double FADE = 256;
    double sustain, attack, hold, decay, end, release;
    double fall = 1, let = 1, time = 0;
    int length;
};

/// A string: a burst of noise that runs round a loop and loses its edge there.
class String {
public:
    String(const Layer& layer, double pitch, double strength, uint32_t seed) {
        double period = RATE / pitch;
        // The loop's averaging takes half a sample, the rest of the fraction is for the all-pass.
        int whole = int(period - 0.5 - 0.3);
        double rest = period - 0.5 - whole;
        shift = float((1 - rest) / (1 + rest));
        line.resize(size_t(std::max(whole, 2)));
        // The loss for one round. The loop is run through about as many times a second as the
        // pitch says, so high strings need a smaller loss per round.
        loss = float(std::exp(-FALL / (std::max(layer.decay, 0.05) * pitch)));
        Noise noise(seed);
        float last = 0, sum = 0;
        float soften = float(std::clamp(layer.brightness * (0.5 + 0.6 * strength), 0.02, 1.0));
        // The second pass overwrites the first; by then the softening has settled from its start
        // at zero.
        for (int pass = 0; pass < 2; ++pass)
            for (float& sample : line) {
                last += soften * (noise.Next() - last);
                sample = last;
            }
        // The mean is taken out, as the averaging in the loop would let a constant offset live
        // longest.
        for (float sample : line)
            sum += sample;
        // Not zero, so that the division below is always possible.
        float loudest = 0.001f;
        for (float& sample : line) {
            sample -= sum / float(line.size());
            loudest = std::max(loudest, std::abs(sample));
        }
        for (float& sample : line)
            sample /= loudest;
    }

    float Next() {
        // Averaging neighbours takes more from high tones than from low ones, so the string grows
        // duller with each round.
        float now = line[place], averaged = 0.5f * (now + before) * loss;
        before = now;
        float out = shift * averaged + passIn - shift * passOut;
        passIn = averaged;
        passOut = out;
        line[place] = out;
        if (++place == line.size())
            place = 0;
        return now;
    }

private:
    std::vector<float> line;
    size_t place = 0;
    float loss, shift, before = 0, passIn = 0, passOut = 0;
};

class Voice {
public:
    Voice(const Layer& layer, const Note& note, int index, uint32_t seed)
        : layer(layer), note(note), noise(seed), envelope(layer, note),
          phase(layer.voices > 1 ? 0.5 + 0.5 * noise.Next() : 0) {
        // From -1 to 1 across the voices: three of them get -1, 0 and 1. It sets both the detuning
        // and the place between left and right.
        double spread = layer.voices > 1 ? 2.0 * index / (layer.voices - 1) - 1 : 0;
        double cents = layer.detune + spread * layer.voicesSpread;
        // A fixed frequency ignores both the note and the ratio.
        pitch = layer.hertz > 0 ? layer.hertz : 440 * std::pow(2, (note.pitch - 69) / 12) * layer.ratio;
        pitch *= std::pow(2, cents / 1200);
        place = std::clamp(layer.pan + 0.8 * spread, -1.0, 1.0);
        for (const Filter& filter : layer.filters)
            filters.emplace_back(filter);
        if (layer.source == Source::Pluck)
            string = std::make_unique<String>(layer, pitch, note.strength, seed);
    }

    void AddTo(Samples& samples, double volume) {
        size_t start = size_t(layer.wait * RATE);
        int length = envelope.Length();
        // The buffer only ever grows, so a short voice doesn't cut off a longer one before it.
        samples.resize(std::max(samples.size(), start + size_t(length)));
        // Voices out of step add up in power, not in height: four of them play at half level each.
        volume *= layer.level / std::sqrt(double(layer.voices));
        // The sum of the squares is the same at every place; in the middle both sides get a factor
        // of 1.
        float left = float(volume * std::cos((place + 1) * M_PI / 4) * M_SQRT2);
        float right = float(volume * std::sin((place + 1) * M_PI / 4) * M_SQRT2);
        for (int i = 0; i < length; ++i) {
            // This is also true for the first sample, so the step and the filters are set before
            // they are used.
            if (i % CONTROL == 0)
                Control(double(i) / RATE);
            float sample = NextSample();
            for (RunningFilter& filter : filters)
                sample = filter.Next(sample);
            // The division keeps an input of 1 at 1, whatever the drive.
            if (layer.drive > 0)
                sample = std::tanh(sample * float(1 + layer.drive)) / std::tanh(float(1 + layer.drive));
            // The envelope comes after the drive, so that a fading note keeps its distortion.
            sample *= envelope.Next() * tremolo;
            samples[start + size_t(i)].left += sample * left;
            samples[start + size_t(i)].right += sample * right;
        }
    }

private:
    void Control(double time) {
        double semitones = 0;
        if (layer.glideSeconds > 0)
            semitones += layer.glideFrom * std::exp(-4 * time / layer.glideSeconds);
        if (layer.vibratoDepth > 0) {
            // Once its delay is over, the vibrato grows to full depth in a quarter of a second.
            double grown = std::clamp((time - layer.vibratoDelay) * 4, 0.0, 1.0);
            semitones += layer.vibratoDepth * grown * Sine(time * layer.vibratoRate);
        }
        // The rise is a share of the pitch per second: 1 doubles it after one second. The floor
        // keeps a falling tone above zero.
        double now = pitch * std::max(0.05, 1 + layer.rise * time);
        if (semitones != 0)
            now *= std::pow(2, semitones / 12);
        // The cap also keeps the two zones of EdgeRounding apart.
        step = std::min(now / RATE, 0.45);
        // Divided by a full turn because Sine counts in turns. A strength of 0.75 gives the depth
        // as written.
        depth = layer.modulatorDepth * (0.4 + 0.8 * note.strength) / (2 * M_PI);
        if (layer.modulatorSeconds > 0)
            depth *= std::exp(-4 * time / layer.modulatorSeconds);
        tremolo = float(1 - layer.tremoloDepth * (0.5 + 0.5 * Sine(time * layer.tremoloRate)));
        for (RunningFilter& filter : filters)
            filter.Tune(now, time, note.strength);
    }

    float NextSample() {
        if (layer.source == Source::Noise)
            return noise.Next();
        // A string's pitch is set when it is built, so glide, vibrato and rise don't reach it.
        if (string)
            return string->Next();
        phase += step;
        phase -= std::floor(phase);
        // This is the place in the wave and hides the member of the same name, which is the place
        // between left and right.
        double place = phase;
        if (depth > 0) {
            modulator += step * layer.modulatorRatio;
            place += depth * Sine(modulator);
            place -= std::floor(place);
        }
        switch (layer.source) {
        case Source::Triangle:
            return float(1 - 4 * std::abs(place - 0.5)) * -1;
        case Source::Saw:
            return float(Saw(place, step));
        case Source::Pulse: {
            double other = place + layer.pulseWidth;
            // The slopes of the two saws cancel and leave two levels: a width of 0.3 gives 0.7 for
            // that share of the turn and -0.3 for the rest, which averages to zero.
            return float(0.5 * (Saw(place, step) - Saw(other - std::floor(other), step)));
        }
        default:
            return Sine(place);
        }
    }

    const Layer& layer;
    const Note& note;
    // Must stand before the phase, whose start value is drawn from it.
    Noise noise;
    Envelope envelope;
    std::vector<RunningFilter> filters;
    std::unique_ptr<String> string;
    double pitch = 440, place = 0;
    double phase = 0, modulator = 0, step = 0, depth = 0;
    float tremolo = 1;
};

} // namespace

Samples RenderNote(const Patch& patch, const Note& note) {
    Samples samples;
    // Counted up before each voice, so that no two voices of a note share their noise or, as a
    // rule, their starting phase.
    uint32_t seed = uint32_t(note.pitch * 10) + 1;
    for (const Layer& layer : patch.layers)
        for (int i = 0; i < layer.voices; ++i)
            Voice(layer, note, i, ++seed).AddTo(samples, patch.volume * std::pow(note.strength, 1.4));
    return samples;
}

} // namespace orbrush::synth
