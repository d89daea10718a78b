/*
 * Judges melodies by rules and checks the shipped music and effects against them. Short tunes with
 * one deliberate flaw show that FindTuneFaults names that flaw and no other. The same function
 * then goes over the project's scores, and effects that the game transposes are tested in each key
 * they may meet. The last test compares a resampled loop with the wave it should be.
 */
#include "engine/base/project_folder.h"
#include "tests/support/temporary_folder.h"
#include "tools/sound/resample.h"
#include "tools/sound/tune.h"

#include <algorithm>
#include <cmath>
#include <gtest/gtest.h>

namespace orbrush::synth {

TEST(Tune, WhatSpoilsATuneIsNamed) {
    TemporaryFolder folder;
    folder.Write("plain.patch", "sine sustain 1 release 0.01");
    PatchFolder patches(folder.Path());
    // The first tune has no fault, and the others depart from it to break one rule each. B4 is a
    // leap of 11 semitones up from C4 and goes on upwards to C5 instead of turning back. F4 lies a
    // semitone above the E of the C chord. In the fifth tune the four bars have four different
    // rhythms.
    const std::pair<const char*, const char*> cases[] = {
        {"C4 D4 E4 C4 | C4 D4 E4 C4 | C4 D4 E4 C4 | G4 - - -", ""},
        {"C4 D4 E4 C4 | C4 D4 E4 C4 | C4 D4 E4 C4 | E4 Eb4 E4 -", "Eb4 is foreign to the key"},
        {"C4 E4 G4 C4 | C4 E4 G4 C4 | C4 E4 G4 C4 | G4 - - -", "moves are steps"},
        {"C4 D4 E4 C4 | C4 D4 E4 C4 | C4 D4 E4 C4 | C4 B4 C5 -", "the leap to B4 is not answered"},
        {"C4 D4 E4 C4 | C4 - D4 - | E4 - - D4 | C4 - - -", "no rhythm returns"},
        {"C4 D4 E4 C4 | C4 D4 E4 C4 | F4 D4 C4 D4 | C4 - - -", "F4 rubs against its chord"},
        {"C4 D4 E4 C4 | C4 D4 E4 C4 | C4 D4 E4 C4 | C4 C4 C4 D4", "the last note doesn't come to rest"},
    };
    for (const auto& [notes, fault] : cases) {
        // The word sings marks the track as the melody. The pad holds a C chord beneath it,
        // against which the notes are judged.
        const std::string text = std::string("tempo 60\ntrack tune plain sings\ntrack pad plain from C3\n"
                                             "section A\nchords | C |\npad | * |\ntune | ") +
                                 notes + " |\nplay A A";
        const std::vector<std::string> faults = FindTuneFaults(ParseScore(text, "x", patches));
        // An empty text stands for a tune without faults. The message reads faults[0] just when
        // the check fails, and then there is one.
        if (!*fault) {
            EXPECT_TRUE(faults.empty()) << faults[0];
            continue;
        }
        // Exactly one: a second complaint would mean that another rule took offence at the same
        // notes.
        ASSERT_EQ(faults.size(), 1u) << notes;
        EXPECT_NE(faults[0].find(fault), std::string::npos) << faults[0];
    }
}

TEST(Tune, EachLevelHasOneThatCanBeSungForTwoMinutes) {
    const std::filesystem::path sounds = ProjectFolder() + "/resources/sounds";
    PatchFolder patches(sounds / "patches");
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator(sounds / "music")) {
        const std::string name = entry.path().string();
        const Piece piece = ParseScore(ReadText(name), name, patches);
        // Scores that end in 01 must be long enough and have a track that sings. The others are
        // just searched for faults.
        if (name.ends_with("01.score")) {
            ++count;
            EXPECT_GE(piece.seconds, 115) << name;
            EXPECT_TRUE(std::ranges::any_of(piece.tracks, &Track::sings)) << name;
        }
        for (const std::string& fault : FindTuneFaults(piece))
            ADD_FAILURE() << name << ": " << fault;
    }
    // Keeps the test from passing when the folder has lost scores or their names have changed.
    EXPECT_EQ(count, 10);
}

/// The game plays them higher along the scale C D E G A, over music in C, F and G.
TEST(Tune, WhatTheGameTunesFitsEveryKey) {
    const std::string sounds = ProjectFolder() + "/resources/sounds/";
    PatchFolder patches(sounds + "patches");
    for (const char* name : {"ingameEffect/plusOneBubbleSound", "ingameEffect/starReached",
                             "sfxReward/coinAdded", "sfxMap/step", "board/fall"}) {
        const std::string file = sounds + "effects/" + name + ".sound";
        // The steps are the semitones from C to C, D, E, G and A, and the keys 0, 5 and 7 are C, F
        // and G. A C passes: 60 becomes 60, 62, 64, 67 and 69, which all three keys contain. A D
        // wouldn't, for 62 + 4 is F sharp, foreign to C. Tracks without a pitch fit anywhere.
        for (const Track& track : ParseEffect(ReadText(file), file, patches).tracks)
            for (const Event& event : track.events)
                for (const int step : {0, 2, 4, 7, 9})
                    for (const int key : {0, 5, 7})
                        EXPECT_TRUE(!track.pitched || IsInKey(event.note.pitch + step, key))
                            << name << ": " << NoteName(int(event.note.pitch)) << ", " << step << " higher";
    }
}

TEST(Tune, ALoopAtAnotherRateSoundsTheSameAndHasNoSeam) {
    // One second long, so the 3000 Hz wave goes round a whole number of times and its end meets
    // its beginning.
    Samples loop(RATE);
    const auto wave = [](size_t i, int rate) {
        return float(std::sin(2 * M_PI * 3000 * double(i) / rate)) / 2;
    };
    for (size_t i = 0; i < loop.size(); ++i)
        loop[i] = {wave(i, RATE), 0};
    const Samples result = ResampleLoop(loop, MUSIC_RATE);
    // At the new rate the loop must still last exactly one second, or it would drift against the
    // beat.
    ASSERT_EQ(result.size(), size_t(MUSIC_RATE));
    // The first and last samples are compared as strictly as the rest. They come out right just
    // when the resampler reads on round the loop's ends instead of meeting silence there.
    for (size_t i = 0; i < result.size(); ++i)
        ASSERT_NEAR(result[i].left, wave(i, MUSIC_RATE), 0.003) << i;
}

} // namespace orbrush::synth
