#include "tools/sound/piece.h"

#include <algorithm>
#include <cmath>
#include <set>

namespace orbrush::synth {

namespace {

/// One cell of a bar, in beats from the beginning of its section.
struct Cell {
    std::string text;
    double start, length;
    const TextLine* line;
};

/// What one track plays in a section.
struct Part {
    const TextLine* line = nullptr;
    int bars = 0;
    std::vector<Cell> cells;
};

struct Section {
    int bars = 0;
    std::map<std::string, Part> parts;
};

struct TrackStyle {
    int lowest = 60;
    int drum = 60;
    double strum = 0;
    /// The share of a note's length in which it is held.
    double held = 1;
};

std::vector<std::string> Split(const std::string& text, char by) {
    std::vector<std::string> parts(1);
    for (char letter : text) {
        if (letter == by)
            parts.emplace_back();
        else
            parts.back() += letter;
    }
    return parts;
}

/// Timing and strength of a player, not of a machine; the same in every run.
double Sway(size_t seed) {
    return double((seed * 2654435761u >> 8) % 1000) / 1000;
}

class ScoreReader {
public:
    ScoreReader(const std::string& file, PatchFolder& patches) : file(file), patches(patches) {
        piece.loops = true;
        piece.loudness = -18;
    }

    Piece Read(const std::string& text) {
        lines = SplitLines(text, file);
        for (TextLine& line : lines)
            ReadLine(line);
        if (beats == 0)
            throw TextError(file + ":1: no section is played: \"play A B\" is missing");
        piece.seconds = beats * 60 / tempo;
        piece.beatSeconds = 60 / tempo;
        piece.barBeats = meter;
        return std::move(piece);
    }

private:
    void ReadLine(TextLine& line) {
        if (ReadPieceWord(piece, line) || ReadTimeWord(line))
            return;
        std::string word = line.Word("");
        if (word == "track")
            ReadTrack(line);
        else if (word == "section")
            ReadSection(line);
        else if (word == "play")
            PlaySections(line);
        else if (word == "chords" || styles.count(word))
            ReadPart(word, line);
        else
            line.Fail("unknown word or track \"" + word + "\"");
    }

    bool ReadTimeWord(TextLine& line) {
        std::string word = line.Peek();
        if (word != "tempo" && word != "meter" && word != "swing" && word != "once")
            return false;
        line.Word("");
        if (beats > 0)
            line.Fail("\"" + word + "\" belongs before the first \"play\"");
        if (word == "tempo")
            tempo = line.Number("the tempo", 20, 300);
        else if (word == "meter")
            meter = line.Number("the beats of a bar", 1, 12);
        else if (word == "swing")
            swing = line.Number("the swing", 0, 0.4);
        else
            piece.loops = false;
        line.ExpectEnd();
        return true;
    }

    void ReadTrack(TextLine& line) {
        Track track;
        TrackStyle style;
        track.name = line.Word("the track's name");
        if (styles.count(track.name))
            line.Fail("there is a track \"" + track.name + "\" already");
        track.patch = &patches.Get(line.Word("the patch"), line);
        while (!line.AtEnd()) {
            std::string word = line.Word("");
            if (word == "volume")
                track.volume = line.Number("the volume", 0, 10);
            else if (word == "pan")
                track.pan = line.Number("the place", -1, 1);
            else if (word == "reverb")
                track.reverb = line.Number("the reverb", 0, 1);
            else if (word == "chorus")
                track.chorus = line.Number("the chorus", 0, 1);
            else if (word == "strum")
                style.strum = line.Number("the strum", 0, 0.5);
            else if (word == "held")
                style.held = line.Number("the held share", 0.05, 2);
            else if (word == "sings")
                track.sings = true;
            else if (word == "from")
                style.lowest = ReadNote(line);
            else if (word == "drum") {
                style.drum = ReadNote(line);
                track.pitched = false;
            } else
                line.Fail("unknown word \"" + word + "\"");
        }
        styles[track.name] = style;
        piece.tracks.push_back(std::move(track));
    }

    int ReadNote(TextLine& line) {
        std::string name = line.Word("the note");
        auto pitch = ParseNote(name);
        if (!pitch)
            line.Fail("\"" + name + "\" is no note");
        return *pitch;
    }

    void ReadSection(TextLine& line) {
        std::string name = line.Word("the section's name");
        if (sections.count(name))
            line.Fail("there is a section \"" + name + "\" already");
        Section section;
        if (!line.AtEnd()) {
            if (line.Word("") != "like")
                line.Fail("only \"like\" and another section may follow");
            section = FindSection(line);
        }
        current = &(sections[name] = std::move(section));
        replaced.clear();
    }

    const Section& FindSection(TextLine& line) {
        std::string name = line.Word("the section's name");
        auto found = sections.find(name);
        if (found == sections.end())
            line.Fail("there is no section \"" + name + "\"");
        return found->second;
    }

    /// A track's bars may go on over several lines. A section "like" another replaces what it names.
    void ReadPart(const std::string& name, TextLine& line) {
        if (!current)
            line.Fail("a section must begin before its tracks play");
        if (replaced.insert(name).second)
            current->parts[name] = Part{&line, 0, {}};
        Part& part = current->parts[name];
        if (line.Word("the first bar") != "|")
            line.Fail("bars begin with \"|\"");
        while (!line.AtEnd()) {
            std::vector<std::string> words;
            while (!line.AtEnd() && line.Peek() != "|")
                words.push_back(line.Word(""));
            if (line.AtEnd())
                line.Fail("the last bar must end with \"|\"");
            line.Word("");
            if (words.empty())
                line.Fail("a bar is empty: \".\" is a rest");
            AddBar(part, words, line);
        }
        current->bars = std::max(current->bars, part.bars);
    }

    /// The cells of a bar share its time evenly; "C5,D5" shares one cell.
    void AddBar(Part& part, const std::vector<std::string>& words, const TextLine& line) {
        double cell = meter / double(words.size());
        for (size_t i = 0; i < words.size(); ++i) {
            std::vector<std::string> inner = Split(words[i], ',');
            for (size_t k = 0; k < inner.size(); ++k) {
                double length = cell / double(inner.size());
                double start = part.bars * meter + double(i) * cell + double(k) * length;
                if (inner[k] == "-" && !part.cells.empty())
                    part.cells.back().length += length;
                else
                    part.cells.push_back({inner[k], start, length, &line});
            }
        }
        ++part.bars;
    }

    void PlaySections(TextLine& line) {
        if (line.AtEnd())
            line.Fail("the sections to play are missing");
        while (!line.AtEnd()) {
            const std::string name = line.Peek();
            const Section& section = FindSection(line);
            piece.sections.push_back({name, Seconds(beats), Seconds(beats + section.bars * meter)});
            NoteChords(section);
            for (auto& [name, part] : section.parts)
                if (section.bars % part.bars != 0)
                    part.line->Fail(std::to_string(part.bars) + " bars of \"" + name +
                                    "\" don't fit into the " + std::to_string(section.bars) +
                                    " of their section");
            for (Track& track : piece.tracks)
                if (auto part = section.parts.find(track.name); part != section.parts.end())
                    PlayPart(track, part->second, section);
            beats += section.bars * meter;
        }
    }

    void NoteChords(const Section& section) {
        const auto chords = section.parts.find("chords");
        if (chords == section.parts.end())
            return;
        for (int bar = 0; bar < section.bars; bar += chords->second.bars)
            for (const Cell& cell : chords->second.cells)
                if (const std::optional<Chord> chord = ParseChord(cell.text))
                    piece.chords.emplace_back(Seconds(beats + bar * meter + cell.start), *chord);
    }

    void PlayPart(Track& track, const Part& part, const Section& section) {
        for (int bar = 0; bar < section.bars; bar += part.bars)
            for (const Cell& cell : part.cells)
                if (cell.text != "." && cell.text != "-")
                    PlayCell(track, cell, bar * meter + cell.start, section);
    }

    void PlayCell(Track& track, const Cell& cell, double start, const Section& section) {
        const TrackStyle& style = styles[track.name];
        std::string text = cell.text;
        double strength = 0.72;
        if (text.back() == '!' || text.back() == '?') {
            strength = text.back() == '!' ? 0.95 : 0.5;
            text.pop_back();
        }
        std::vector<int> pitches;
        for (const std::string& name : Split(text, '+'))
            AddPitches(pitches, name, style, *cell.line, start, section);
        double from = Seconds(beats + start), to = Seconds(beats + start + cell.length);
        for (size_t i = 0; i < pitches.size(); ++i) {
            size_t seed = track.events.size() * 31 + piece.tracks.size() + size_t(pitches[i]);
            Event event;
            event.start = from + double(i) * style.strum + 0.006 * Sway(seed);
            event.note.pitch = pitches[i];
            // Few steps, so that equal notes are worked out once.
            event.note.seconds = std::round((to - from) * style.held * 1000) / 1000;
            event.note.strength = strength + 0.04 * std::floor(3 * Sway(seed * 7)) - 0.04;
            track.events.push_back(event);
        }
    }

    void AddPitches(std::vector<int>& pitches, const std::string& name, const TrackStyle& style,
                    const TextLine& line, double start, const Section& section) {
        if (name == "x") {
            pitches.push_back(style.drum);
        } else if (auto note = ParseNote(name)) {
            pitches.push_back(*note);
        } else if (name == "*") {
            for (int pitch : ChordAt(start, section, line).Voicing(style.lowest))
                pitches.push_back(pitch);
        } else if (name == "b") {
            pitches.push_back(ChordAt(start, section, line).Bass(style.lowest));
        } else if (name.size() == 1 && name[0] >= '1' && name[0] <= '9') {
            pitches.push_back(ChordAt(start, section, line).Tone(name[0] - '0', style.lowest));
        } else {
            line.Fail("\"" + name + "\" is neither a note nor a chord tone nor a rest");
        }
    }

    Chord ChordAt(double start, const Section& section, const TextLine& line) {
        auto chords = section.parts.find("chords");
        if (chords == section.parts.end())
            line.Fail("the section has no chords to take tones from");
        double place = std::fmod(start + 1e-6, chords->second.bars * meter);
        const Cell* now = &chords->second.cells.front();
        for (const Cell& cell : chords->second.cells)
            if (cell.start <= place)
                now = &cell;
        auto chord = ParseChord(now->text);
        if (!chord)
            now->line->Fail("\"" + now->text + "\" is no chord");
        return *chord;
    }

    /// Swing makes the first half of every beat longer.
    double Seconds(double beat) const {
        double whole = std::floor(beat + 1e-9), part = std::max(0.0, beat - whole);
        double swung = part < 0.5 ? part * (1 + swing) : 1 - (1 - part) * (1 - swing);
        return (whole + swung) * 60 / tempo;
    }

    std::string file;
    std::vector<TextLine> lines;
    PatchFolder& patches;
    Piece piece;
    double tempo = 100, meter = 4, swing = 0, beats = 0;
    std::map<std::string, TrackStyle> styles;
    std::map<std::string, Section> sections;
    Section* current = nullptr;
    std::set<std::string> replaced;
};

} // namespace

Piece ParseScore(const std::string& text, const std::string& file, PatchFolder& patches) {
    return ScoreReader(file, patches).Read(text);
}

} // namespace orbrush::synth
