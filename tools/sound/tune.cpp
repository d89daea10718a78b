/*
 * Judges whether the sung tracks of a piece make good tunes, and returns the faults as text.
 * FindTuneFaults takes each section name once, gathers the notes that each singing track starts in
 * it, and hands them to a TuneJudge. That one checks key and range, moves, rhythm, strong beats
 * and the ending, and adds to a shared list. The key is found by KeyOf from all pitched tracks,
 * not from the tune alone.
 */
#include "tools/sound/tune.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

namespace orbrush::synth {

namespace {

constexpr double STEP = 2;           // semitones
constexpr double LEAP = 5;           // beyond it the tune must turn round
constexpr double WIDEST_LEAP = 12;   // an octave
constexpr double WIDEST_TUNE = 17;   // what most people can sing
constexpr double FEWEST_STEPS = 0.5; // of all moves
constexpr int BARS_ALIKE = 3;        // in eight
constexpr double EARLY = 0.03;       // players are not machines

using Line = std::vector<const Event*>;

int PitchClass(double pitch) {
    // Gives 0 to 11, with C as 0, as long as the pitch isn't negative.
    return int(std::lround(pitch)) % 12;
}

bool IsChordTone(double pitch, const Chord& chord) {
    return std::ranges::any_of(chord.tones,
                               [&](int tone) { return (chord.root + tone) % 12 == PitchClass(pitch); });
}

/// One section's tune, and what is wrong with it.
class TuneJudge {
public:
    // The line must not be empty, since its lowest, highest and last notes are looked at unasked,
    // and it must be in order of time, since neighbours are compared. It points into the piece,
    // which must outlive the judge.
    TuneJudge(const Piece& piece, const PlayedSection& section, Line line, std::vector<std::string>& faults)
        : piece(piece), section(section), line(std::move(line)), faults(faults) {}

    void Judge() {
        JudgeKey();
        JudgeMoves();
        JudgeRhythm();
        JudgeStrongBeats();
        JudgeEnd();
    }

private:
    void Fault(double start, const std::string& what) {
        faults.push_back(section.name + ", " + std::to_string(start).substr(0, 5) + " s: " + what);
    }
    double Pitch(size_t i) const { return line[i]->note.pitch; }
    std::string Name(size_t i) const { return NoteName(int(Pitch(i))); }

    void JudgeKey() {
        for (size_t i = 0; i < line.size(); ++i)
            if (!IsInKey(Pitch(i), KeyOf(piece)))
                Fault(line[i]->start, Name(i) + " is foreign to the key");
        const auto [low, high] =
            std::ranges::minmax_element(line, {}, [](const Event* event) { return event->note.pitch; });
        if ((*high)->note.pitch - (*low)->note.pitch > WIDEST_TUNE)
            Fault((*high)->start, "too wide to be sung");
    }

    void JudgeMoves() {
        double steps = 0, moves = 0;
        for (size_t i = 1; i < line.size(); ++i) {
            const double move = Pitch(i) - Pitch(i - 1);
            // A repeated note is no move and counts on neither side.
            moves += move != 0;
            steps += move != 0 && std::abs(move) <= STEP;
            if (std::abs(move) > WIDEST_LEAP)
                Fault(line[i]->start, "nobody finds " + Name(i) + " from " + Name(i - 1));
            else if (std::abs(move) > LEAP && i + 1 < line.size() && (Pitch(i + 1) - Pitch(i)) * move > 0)
                Fault(line[i]->start, "the leap to " + Name(i) + " is not answered");
        }
        // A tune that never moves passes, as 0 is not less than 0.
        if (steps < FEWEST_STEPS * moves)
            Fault(section.start, "only " + std::to_string(int(steps)) + " of " + std::to_string(int(moves)) +
                                     " moves are steps");
    }

    void JudgeRhythm() {
        std::map<int, std::vector<int>> bars;
        for (const Event* event : line) {
            // The shift lets a note played slightly early count for the beat it is meant for.
            const double beat = (event->start + EARLY - section.start) / piece.beatSeconds;
            const int bar = int(beat / piece.barBeats);
            // The start within its bar in quarters of a beat: in bars of four, beat 5.5 is entry 6
            // of bar 1.
            bars[bar].push_back(int((beat - bar * piece.barBeats) * 4));
        }
        std::map<std::vector<int>, int> alike;
        int most = 0;
        // The count is raised and compared at once, so one walk finds the most frequent rhythm.
        // Bars in which no note starts aren't in the map.
        for (const auto& [bar, rhythm] : bars)
            most = std::max(most, ++alike[rhythm]);
        if (most < BARS_ALIKE)
            Fault(section.start, "no rhythm returns");
    }

    /// What doesn't belong to the chord must lead on to the next tone.
    void JudgeStrongBeats() {
        // The last note has no next one to lead to; JudgeEnd looks at it.
        for (size_t i = 0; i + 1 < line.size(); ++i) {
            const double beat = (line[i]->start + EARLY - section.start) / piece.beatSeconds;
            const double inBar = std::fmod(beat, piece.barBeats);
            const bool isStrong =
                inBar < 2 * EARLY / piece.beatSeconds ||
                (piece.barBeats == 4 && std::abs(inBar - 2) < 2 * EARLY / piece.beatSeconds);
            if (isStrong && !IsChordTone(Pitch(i), piece.ChordAt(line[i]->start + EARLY)) &&
                std::abs(Pitch(i + 1) - Pitch(i)) > STEP)
                Fault(line[i]->start, Name(i) + " rubs against its chord");
        }
    }

    void JudgeEnd() {
        // To rest, the note must belong to its chord and last at least one beat.
        const Event& last = *line.back();
        if (!IsChordTone(last.note.pitch, piece.ChordAt(last.start + EARLY)) ||
            last.note.seconds < piece.beatSeconds)
            Fault(last.start, "the last note doesn't come to rest");
    }

    const Piece& piece;
    const PlayedSection& section;
    const Line line;
    std::vector<std::string>& faults;
};

} // namespace

bool IsInKey(double pitch, int key) {
    static const std::set<int> SCALE{0, 2, 4, 5, 7, 9, 11};
    // Adding 12 keeps the remainder from going negative: F sharp in G is 6 - 7 + 12 = 11, which is
    // in the scale.
    return SCALE.contains((PitchClass(pitch) - key + 12) % 12);
}

int KeyOf(const Piece& piece) {
    // Tones are weighed by how long they sound, so brief passing notes hardly sway the key.
    std::map<int, double> seconds;
    for (const Track& track : piece.tracks)
        for (const Event& event : track.events)
            if (track.pitched)
                seconds[PitchClass(event.note.pitch)] += event.note.seconds;
    int best = 0;
    // Below any possible sum, so that a piece without pitched notes gets key 0. Among equals the
    // lowest key wins. Only major scales are tried, so a minor piece is given its relative major,
    // which has the same tones.
    double most = -1;
    for (int key = 0; key < 12; ++key) {
        double within = 0;
        for (const auto& [pitch, time] : seconds)
            within += IsInKey(pitch, key) ? time : 0;
        if (within > most) {
            most = within;
            best = key;
        }
    }
    return best;
}

std::vector<std::string> FindTuneFaults(const Piece& piece) {
    std::vector<std::string> faults;
    std::set<std::string> judged;
    for (const PlayedSection& section : piece.sections) {
        // A section that returns under the same name is judged only where it first appears.
        if (!judged.insert(section.name).second)
            continue;
        for (const Track& track : piece.tracks) {
            Line line;
            for (const Event& event : track.events)
                if (track.sings && event.start >= section.start && event.start < section.end)
                    line.push_back(&event);
            if (!line.empty())
                TuneJudge(piece, section, line, faults).Judge();
        }
    }
    return faults;
}

} // namespace orbrush::synth
