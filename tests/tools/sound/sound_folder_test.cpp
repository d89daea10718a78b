/*
 * Renders folders of sound texts into wave files and reads the results back. One test runs
 * RenderFolder repeatedly on the same pair of temporary folders and changes one thing between the
 * runs, so the order of its steps matters. The other parses the effects and scores that the
 * project ships and looks for held notes that clash.
 */
#include "engine/base/project_folder.h"
#include "engine/sound/sound_clip.h"
#include "tests/support/temporary_folder.h"
#include "tools/sound/piece.h"
#include "tools/sound/sound_folder.h"

#include <gtest/gtest.h>

namespace orbrush::synth {

TEST(SoundFolder, RendersOnlyWhatHasChangedAndRemovesWhatIsGone) {
    TemporaryFolder source, output;
    source.Write("patches/a.patch", "sine decay 0.05");
    source.Write("patches/b.patch", "sine decay 0.05");
    source.Write("effects/one.sound", "a C5 pan -1");
    source.Write("effects/two.sound", "b C5 reverb 0");
    // The second line is misspelt. This file must give an error without keeping the others from
    // being rendered.
    source.Write("broken.sound", "a C5\na C5 att 3");
    output.Write("mine.wav", "a file that this tool didn't make");

    auto result = RenderFolder(source.Path(), output.Path());
    // The broken text counts as a sound but not as rendered, hence 3 and 2.
    EXPECT_EQ(result.sounds, 3);
    EXPECT_EQ(result.rendered, 2);
    ASSERT_EQ(result.errors.size(), 1u);
    EXPECT_NE(result.errors[0].find("broken.sound:2: unknown word \"att\""), std::string::npos)
        << result.errors[0];
    // Panned to one side, the two channels differ and both are kept. The second effect sounds
    // alike on both sides and is stored as one.
    EXPECT_EQ(SoundClip::Open("one", output / "effects/one.wav")->Channels(), 2);
    auto two = SoundClip::Open("two", output / "effects/two.wav");
    EXPECT_EQ(two->Channels(), 1);
    EXPECT_NEAR(two->Seconds(), 0.05, 0.03);

    // Nothing has changed, so nothing is rendered, and the broken text doesn't count here either.
    EXPECT_EQ(RenderFolder(source.Path(), output.Path()).rendered, 0);
    // No effect text changes, just a patch. The one effect that uses it must be rendered again,
    // while the other, with patch b, is left as it is.
    source.Write("patches/a.patch", "sine decay 0.06");
    EXPECT_EQ(RenderFolder(source.Path(), output.Path()).rendered, 1);

    std::filesystem::remove(source / "effects/two.sound");
    RenderFolder(source.Path(), output.Path());
    EXPECT_FALSE(std::filesystem::exists(output / "effects/two.wav"));
    // Removing what has lost its source must spare files that RenderFolder didn't write.
    EXPECT_TRUE(std::filesystem::exists(output / "mine.wav"));
}

TEST(ShippedSounds, CanAllBeReadAndNoHeldNotesClash) {
    std::filesystem::path sounds = ProjectFolder() + "/resources/sounds";
    PatchFolder patches(sounds / "patches");
    // Looks into subfolders too and tells effects from scores by their extension; other files,
    // such as patches, are passed over.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sounds)) {
        std::string name = entry.path().string();
        if (entry.path().extension() == ".sound")
            EXPECT_NO_THROW(ParseEffect(ReadText(name), name, patches)) << name;
        if (entry.path().extension() != ".score")
            continue;
        // Each clash is reported without stopping, so one run lists them for all scores.
        for (const Clash& clash : FindClashes(ParseScore(ReadText(name), name, patches), 0.3))
            ADD_FAILURE() << name << " at " << clash.start << " s: " << clash.first << ", " << clash.second;
    }
}

} // namespace orbrush::synth
