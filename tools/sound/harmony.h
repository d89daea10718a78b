#pragma once

#include <optional>
#include <string>
#include <vector>

namespace orbrush::synth {

/// "C4" is 60, "F#3" 54, "Bb5" 82. Empty when the text is no note.
std::optional<int> ParseNote(const std::string& text);
std::string NoteName(int pitch);

/// "Am7", "F", "Csus4", "G7/B".
struct Chord {
    int root = 0;
    int bass = 0;
    /// Semitones above the root, rising.
    std::vector<int> tones;

    /// The tones from `lowest` upwards, counted from 1 at the first root there.
    int Tone(int number, int lowest) const;
    /// The bass note in the octave above `lowest`.
    int Bass(int lowest) const;
    /// All tones within the octave above `lowest`: neighbouring chords keep their common tones.
    std::vector<int> Voicing(int lowest) const;
};
std::optional<Chord> ParseChord(const std::string& text);

} // namespace orbrush::synth
