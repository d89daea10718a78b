#pragma once

#include "tools/sound/harmony.h"
#include "tools/sound/synth.h"

namespace orbrush::synth {

struct Event {
    double start = 0;
    Note note;
};

/// Notes of one patch, with their place in the room.
struct Track {
    std::string name;
    const Patch* patch = nullptr;
    double volume = 0.8;
    double pan = 0;
    double reverb = 0.2;
    double chorus = 0;
    /// Drums and noises have a pitch, but don't belong to the harmony.
    bool pitched = true;
    std::vector<Event> events;
    /// It leads: what it plays is the tune.
    bool sings = false;
};

struct PlayedSection {
    std::string name;
    double start, end;
};

/// All that one file says: a piece of music or an effect.
struct Piece {
    std::vector<Track> tracks;
    double seconds = 0;
    /// What still rings at the end is heard again at the start.
    bool loops = false;
    /// How loud it shall be in the end, in LUFS.
    double loudness = -18;
    /// The time in which the room falls silent.
    double roomSeconds = 1.6;

    // Of a score.
    double beatSeconds = 0.5, barBeats = 4;
    std::vector<PlayedSection> sections;
    std::vector<std::pair<double, Chord>> chords; // from when on each holds
    const Chord& ChordAt(double time) const;
};

/// Words that both kinds of file know. Returns false when the line begins with another.
bool ReadPieceWord(Piece& piece, TextLine& line);

/// A list of sounds and the times at which they start.
Piece ParseEffect(const std::string& text, const std::string& file, PatchFolder& patches);
/// Music in bars.
Piece ParseScore(const std::string& text, const std::string& file, PatchFolder& patches);

/// Two notes a semitone apart that are held together for longer than a passing moment.
struct Clash {
    double start;
    std::string first, second;
};
std::vector<Clash> FindClashes(const Piece& piece, double shortestSeconds);

} // namespace orbrush::synth
