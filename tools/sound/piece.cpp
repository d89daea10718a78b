#include "tools/sound/piece.h"

#include <algorithm>
#include <cmath>

namespace orbrush::synth {

bool ReadPieceWord(Piece& piece, TextLine& line) {
    if (line.Peek() == "loudness") {
        line.Word("");
        piece.loudness = line.Number("the loudness", -60, -6);
    } else if (line.Peek() == "room") {
        line.Word("");
        piece.roomSeconds = line.Number("the time of the room", 0.1, 10);
    } else {
        return false;
    }
    line.ExpectEnd();
    return true;
}

Piece ParseEffect(const std::string& text, const std::string& file, PatchFolder& patches) {
    Piece piece;
    piece.loudness = -16;
    piece.roomSeconds = 0.7;
    for (TextLine& line : SplitLines(text, file)) {
        if (ReadPieceWord(piece, line))
            continue;
        Track track;
        Event event;
        track.name = line.Word("the patch");
        track.patch = &patches.Get(track.name, line);
        track.reverb = 0.1;
        std::string name = line.Word("the note");
        auto pitch = ParseNote(name);
        if (!pitch)
            line.Fail("\"" + name + "\" is no note");
        event.note.pitch = *pitch;
        while (!line.AtEnd()) {
            std::string word = line.Word("");
            if (word == "at")
                event.start = line.Number("the start", 0, 20);
            else if (word == "for")
                event.note.seconds = line.Number("the length", 0.001, 20);
            else if (word == "strength")
                event.note.strength = line.Number("the strength", 0, 1);
            else if (word == "volume")
                track.volume = line.Number("the volume", 0, 10);
            else if (word == "pan")
                track.pan = line.Number("the place", -1, 1);
            else if (word == "reverb")
                track.reverb = line.Number("the reverb", 0, 1);
            else
                line.Fail("unknown word \"" + word + "\"");
        }
        piece.seconds = std::max(piece.seconds, event.start + event.note.seconds);
        track.events.push_back(event);
        piece.tracks.push_back(std::move(track));
    }
    if (piece.tracks.empty())
        throw TextError(file + ":1: nothing sounds");
    return piece;
}

const Chord& Piece::ChordAt(double time) const {
    static const Chord NONE;
    const auto next = std::ranges::upper_bound(chords, time, {}, &std::pair<double, Chord>::first);
    return next == chords.begin() ? NONE : std::prev(next)->second;
}

std::vector<Clash> FindClashes(const Piece& piece, double shortestSeconds) {
    std::vector<std::pair<const Track*, const Event*>> events;
    for (const Track& track : piece.tracks)
        if (track.pitched)
            for (const Event& event : track.events)
                events.emplace_back(&track, &event);
    std::sort(events.begin(), events.end(),
              [](auto& a, auto& b) { return a.second->start < b.second->start; });
    std::vector<Clash> clashes;
    for (size_t i = 0; i < events.size(); ++i) {
        const Event& one = *events[i].second;
        double end = one.start + one.note.seconds;
        for (size_t k = i + 1; k < events.size() && events[k].second->start < end; ++k) {
            const Event& other = *events[k].second;
            double together = std::min(end, other.start + other.note.seconds) - other.start;
            int apart = int(std::abs(one.note.pitch - other.note.pitch));
            if (together >= shortestSeconds && (apart == 1 || apart == 13))
                clashes.push_back({other.start, events[i].first->name + " " + NoteName(int(one.note.pitch)),
                                   events[k].first->name + " " + NoteName(int(other.note.pitch))});
        }
    }
    return clashes;
}

} // namespace orbrush::synth
