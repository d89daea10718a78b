/*
 * Follows a score from its text to the sound. Short texts are parsed with two simple patches, and
 * the resulting notes, error messages, mixed samples and clashes are compared with values worked
 * out by hand. The last test leaves scores aside and measures the pitch of single rendered notes.
 * Errors are expected as TextError, with the name and line of the text in front.
 */
#include "tests/support/temporary_folder.h"
#include "tools/sound/mixdown.h"
#include "tools/sound/piece.h"

#include <cmath>
#include <gtest/gtest.h>

namespace orbrush::synth {

namespace {

struct ScoreTest : testing::Test {
    TemporaryFolder folder;
    // Made before the constructor's body writes the patches, so it can't rely on finding them at
    // that moment.
    PatchFolder patches{folder.Path()};

    ScoreTest() {
        folder.Write("plain.patch", "sine sustain 1 release 0.01");
        folder.Write("bell.patch", "sine decay 1.5");
    }
    Piece Score(const std::string& text) { return ParseScore(text, "test.score", patches); }
};

// Writes each event as start:pitch:length with a space behind it. Pitches are numbered by
// semitones, with C4 as 60 and A4 as 69.
std::string Notes(const Track& track) {
    std::string text;
    for (const Event& event : track.events) {
        char buffer[64];
        std::snprintf(buffer, sizeof(buffer), "%.1f:%.0f:%.1f ", event.start, event.note.pitch,
                      event.note.seconds);
        text += buffer;
    }
    return text;
}

} // namespace

TEST_F(ScoreTest, BarsChordsAndSectionsBecomeNotes) {
    // A beat takes a second. Each note reads start:pitch:length.
    Piece piece = Score(R"(
tempo 60
track tune plain
track bass plain from E2
track pad plain from C4
track drum plain drum A4
section A
chords | C | F/A G |
tune   | C4 - . E4,F4 | - G4+B4 - - |
bass   | b - 3 . |
pad    | * |
section B like A
tune   | . |
drum   | x |
play A B)");
    // Sections A and B have two bars each, and a bar has four beats of one second: 4 * 4 = 16.
    EXPECT_DOUBLE_EQ(piece.seconds, 16);
    // E4,F4 share the fourth beat, half a second each. The - at the start of the next bar holds F4
    // across the bar line until 5.0, so it lasts 1.5. G4+B4 begin together. Section B replaces
    // this line by a rest.
    EXPECT_EQ(Notes(piece.tracks[0]), "0.0:60:2.0 3.0:64:0.5 3.5:65:1.5 5.0:67:3.0 5.0:71:3.0 ");
    // The b follows the chord's bass: C is 48, but F/A gives the A at 45. The 3 gives G, 55, over
    // C. In the second bar the chord changes at its middle, so there the 3 gives the D of G, 50.
    // One written bar serves both bars of the section.
    EXPECT_EQ(Notes(piece.tracks[1]).substr(0, 44), "0.0:48:2.0 2.0:55:1.0 4.0:45:2.0 6.0:50:1.0 ");
    // The * sounds the chord that holds when it begins, for the whole bar: F/A gives 60, 65 and 69
    // until 8.0, although G takes over at 6.0.
    EXPECT_EQ(Notes(piece.tracks[2]).substr(0, 66),
              "0.0:60:4.0 0.0:64:4.0 0.0:67:4.0 4.0:60:4.0 4.0:65:4.0 4.0:69:4.0 ");
    // Section A has no drum line and stays silent. B starts at 8.0, and its single bar is repeated
    // at 12.0.
    EXPECT_EQ(Notes(piece.tracks[3]), "8.0:69:4.0 12.0:69:4.0 ");
}

TEST_F(ScoreTest, MistakesAreNamedWithTheirLine) {
    struct Case {
        const char* text;
        const char* message;
    };
    const Case cases[] = {
        {"tempo fast", "test.score:1: the tempo must be a number, not \"fast\""},
        {"# notes\n\ntempo 1000", "test.score:3: the tempo must lie between 20 and 300, not 1000"},
        {"track tune harpsichord", "test.score:1: there is no patch \"harpsichord\""},
        {"track tune plain loud 3", "test.score:1: unknown word \"loud\""},
        {"track tune plain\ntune | C4 |", "test.score:2: a section must begin"},
        {"track tune plain\nsection A\ntune | C4 | H4 |\nplay A", "test.score:3: \"H4\" is neither a note"},
        {"track tune plain\nsection A\ntune | C4 |\ntune | 1 |\nplay A",
         "test.score:4: the section has no chords"},
        {"track tune plain\nsection A\nchords | C | Cwrong |\ntune | 1 |\nplay A",
         "test.score:3: \"Cwrong\" is no"},
        {"track tune plain\nsection A\ntune | C4 | C4", "test.score:3: the last bar must end"},
        {"track tune plain\nsection A\ntune | C4 | | C4 |", "test.score:3: a bar is empty"},
        {"track tune plain\ntrack b plain\nsection A\ntune | C4 | C4 | C4 |\nb | C4 | C4 |\nplay A",
         "test.score:5: 2 bars of \"b\" don't fit into the 3"},
        {"track tune plain\nsection A\ntune | C4 |\nplay A Z", "test.score:4: there is no section \"Z\""},
        {"track tune plain\nsection A\ntune | C4 |", "test.score:1: no section is played"},
    };
    for (const Case& wrong : cases) {
        try {
            Score(wrong.text);
            ADD_FAILURE() << "accepted: " << wrong.text;
        } catch (const TextError& error) {
            // Compares just the beginning, so that a case may leave out how the message goes on.
            EXPECT_EQ(std::string(error.what()).substr(0, std::string(wrong.message).size()), wrong.message);
        }
    }
    EXPECT_THROW(ParseEffect("plain C4 at -1", "x", patches), TextError);
    EXPECT_THROW(ParseEffect("", "x", patches), TextError);
    EXPECT_THROW(ParsePatch("x", "sine levle 1", "x"), TextError);
    EXPECT_THROW(ParsePatch("x", "sine sweep 2 1", "x"), TextError);
}

TEST_F(ScoreTest, ALoopHasNoSeam) {
    // The last note rings far beyond the end, and must be heard at the start.
    Samples loop = MixDown(Score(R"(
tempo 120
track tune bell reverb 0.4
section A
tune | . . . C4 |
play A)"));
    // Four beats at tempo 120 take two seconds. The loop must have exactly that length, however
    // long the bell and its reverb ring on.
    ASSERT_EQ(loop.size(), size_t(2 * RATE));
    double atStart = 0, steepest = 0;
    // The bar opens with three rests, so whatever sounds in its first tenth of a second is the
    // tail of the C4 from the end.
    for (size_t i = 0; i < RATE / 10; ++i)
        atStart = std::max(atStart, double(std::abs(loop[i].left)));
    for (size_t i = 1; i < loop.size(); ++i)
        steepest = std::max(steepest, double(std::abs(loop[i].left - loop[i - 1].left)));
    EXPECT_GT(atStart, 0.02);
    // When the loop repeats, the first sample follows the last. That step has to be smaller than
    // the steepest one inside the loop, or it would be heard as a click.
    EXPECT_LT(std::abs(loop.front().left - loop.back().left), steepest);
}

TEST_F(ScoreTest, HeldSemitonesAreFound) {
    // E4 is held for four seconds. C4 is no semitone away from it and ends early; F4 is one,
    // enters at 2 and stays for two seconds, far longer than the 0.3 allowed.
    Piece piece =
        Score("tempo 60\ntrack a plain\ntrack b plain\nsection A\na | E4 - - - |\nb | C4 . F4 - |\nplay A");
    auto clashes = FindClashes(piece, 0.3);
    ASSERT_EQ(clashes.size(), 1u);
    EXPECT_EQ(clashes[0].first + " " + clashes[0].second, "a E4 b F4");
    EXPECT_NEAR(clashes[0].start, 2, 0.01);
}

/// A string's pitch comes from the length of a loop, which is easily a few cents out.
TEST(Synth, EveryOscillatorIsInTune) {
    for (std::string source : {"sine", "triangle", "saw", "pulse", "pluck decay 3"})
        for (double pitch : {45.0, 60.0, 77.0}) {
            Samples samples = RenderNote(ParsePatch("x", source + " sustain 1", "x"), {pitch, 0.9, 0.8});
            // Pitch 69 is 440 Hz and each 12 more double it, so 45 is 110 Hz. The 99 stays if no
            // frequency has any power, and then fails the check below.
            double expected = 440 * std::pow(2, (pitch - 69) / 12), best = 0, bestCents = 99;
            // Tries 21 frequencies around the expected one, 3 cents apart, and keeps the
            // strongest.
            for (int cents = -30; cents <= 30; cents += 3) {
                double turn = 2 * M_PI * expected * std::pow(2, cents / 1200.0) / RATE, real = 0,
                       imaginary = 0;
                // Measures how much of one frequency the sound contains. Sine and cosine together
                // make the result independent of the phase, and the window fades both ends. The
                // first 2000 samples, the note's onset, are skipped, so the note must have at
                // least 34768.
                for (size_t i = 0; i < 32768; ++i) {
                    double window = std::sin(M_PI * double(i) / 32768);
                    real += window * samples[i + 2000].left * std::cos(turn * double(i));
                    imaginary += window * samples[i + 2000].left * std::sin(turn * double(i));
                }
                double power = real * real + imaginary * imaginary;
                if (power > best) {
                    best = power;
                    bestCents = cents;
                }
            }
            // One step of the search to either side is accepted.
            EXPECT_LE(std::abs(bestCents), 3) << source << " at " << pitch;
        }
}

} // namespace orbrush::synth
