#include "tools/sound/harmony.h"

#include <algorithm>
#include <map>

namespace orbrush::synth {

namespace {

const std::map<std::string, std::vector<int>> CHORDS = {
    {"", {0, 4, 7}},        {"m", {0, 3, 7}},        {"5", {0, 7}},
    {"dim", {0, 3, 6}},     {"aug", {0, 4, 8}},      {"sus2", {0, 2, 7}},
    {"sus4", {0, 5, 7}},    {"6", {0, 4, 7, 9}},     {"m6", {0, 3, 7, 9}},
    {"7", {0, 4, 7, 10}},   {"m7", {0, 3, 7, 10}},   {"maj7", {0, 4, 7, 11}},
    {"dim7", {0, 3, 6, 9}}, {"m7b5", {0, 3, 6, 10}}, {"7sus4", {0, 5, 7, 10}},
    {"add9", {0, 2, 4, 7}}, {"9", {0, 2, 4, 7, 10}}, {"madd9", {0, 3, 7, 14}},
};

/// Reads a letter and its sign; returns how many characters they took, 0 when there is none.
size_t ReadPitchClass(const std::string& text, int& pitch) {
    static const std::string LETTERS = "CDEFGAB";
    static const int STEPS[] = {0, 2, 4, 5, 7, 9, 11};
    size_t letter = text.empty() ? std::string::npos : LETTERS.find(text[0]);
    if (letter == std::string::npos)
        return 0;
    pitch = STEPS[letter];
    if (text.size() > 1 && (text[1] == '#' || text[1] == 'b')) {
        pitch += text[1] == '#' ? 1 : -1;
        return 2;
    }
    return 1;
}

int AtOrAbove(int pitchClass, int lowest) {
    return lowest + ((pitchClass - lowest) % 12 + 12) % 12;
}

} // namespace

std::optional<int> ParseNote(const std::string& text) {
    int pitch = 0;
    size_t used = ReadPitchClass(text, pitch);
    if (used == 0 || text.size() != used + 1 || text[used] < '0' || text[used] > '9')
        return std::nullopt;
    return pitch + 12 * (text[used] - '0' + 1);
}

std::string NoteName(int pitch) {
    static const char* NAMES[] = {"C", "C#", "D", "Eb", "E", "F", "F#", "G", "G#", "A", "Bb", "B"};
    return NAMES[pitch % 12] + std::to_string(pitch / 12 - 1);
}

std::optional<Chord> ParseChord(const std::string& text) {
    Chord chord;
    size_t slash = text.find('/');
    std::string name = text.substr(0, slash);
    size_t used = ReadPitchClass(name, chord.root);
    auto tones = CHORDS.find(name.substr(used));
    if (used == 0 || tones == CHORDS.end())
        return std::nullopt;
    chord.tones = tones->second;
    chord.bass = chord.root;
    if (slash != std::string::npos) {
        std::string bass = text.substr(slash + 1);
        if (bass.empty() || ReadPitchClass(bass, chord.bass) != bass.size())
            return std::nullopt;
    }
    return chord;
}

int Chord::Tone(int number, int lowest) const {
    int size = int(tones.size());
    return AtOrAbove(root, lowest) + tones[size_t((number - 1) % size)] + 12 * ((number - 1) / size);
}

int Chord::Bass(int lowest) const {
    return AtOrAbove(bass, lowest);
}

std::vector<int> Chord::Voicing(int lowest) const {
    std::vector<int> pitches;
    for (int tone : tones)
        pitches.push_back(AtOrAbove(root + tone, lowest));
    std::sort(pitches.begin(), pitches.end());
    return pitches;
}

} // namespace orbrush::synth
