#include "tests/support/temporary_folder.h"
#include "tools/art/atlas.h"
#include "tools/art/baker.h"

#include <gtest/gtest.h>
#include <lz4.h>

#include <array>
#include <iterator>
#include <map>
#include <sstream>

namespace orbrush::art {
namespace {

constexpr const char* KIT = R"(<svg xmlns:kit="orbrush:kit">
  <kit:colour name="red" base="#ff0000" dark="#800000"/>
  <kit:part name="box" size="" colour="red"><rect width="{size}" height="{size}" fill="{colour}"/><kit:content/></kit:part>
  <kit:part name="endless"><kit:endless/></kit:part>
  <kit:part name="pair"><kit:box size="4"/><kit:box size="4" x="4"/></kit:part>
  <kit:colour name="snow" shine="#ffffff" light="#eeeeff" base="#ddddff" dark="#ccccff" edge="#bbbbff"/>
  <kit:dress name="winter" land="snow">
    <kit:colour name="red" base="#0000ff"/>
    <kit:part name="box" size="" colour="red"><kit:box size="{size}" colour="red.dark"/></kit:part>
  </kit:dress>
</svg>)";

std::string Svg(const std::string& attributes, const std::string& content) {
    return "<svg xmlns:kit=\"orbrush:kit\" " + attributes + ">\n" + content + "\n</svg>";
}

std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
}

// Reads an atlas as the game does, by nothing but the two file formats.
class Atlas {
public:
    Atlas(const std::filesystem::path& folder, const std::string& name) : folder(folder), name(name) {
        std::istringstream index(ReadFile(folder / (name + ".atlas")));
        for (std::string line; std::getline(index, line);) {
            auto space = line.find(' ');
            std::istringstream numbers(line.substr(space));
            rows[line.substr(0, space)] = {std::istream_iterator<double>(numbers), {}};
        }
    }

    // Without the place in the file: w h offsetX offsetY fullWidth fullHeight pivotX pivotY left top right
    // bottom detail opaque.
    std::vector<double> Row(const std::string& picture) const {
        auto& row = rows.at(picture);
        return {row.begin() + 2, row.end()};
    }

    // Counted from the upper left of the trimmed picture; -1 is the border around it.
    uint32_t Pixel(const std::string& picture, int x, int y) const {
        auto& row = rows.at(picture);
        const std::string packed =
            ReadFile(folder / (name + ".pixels")).substr(size_t(row[0]), size_t(row[1]));
        const int width = int(row[2]) + 2, height = int(row[3]) + 2;
        std::vector<uint32_t> pixels(size_t(width) * height);
        EXPECT_EQ(LZ4_decompress_safe(packed.data(), reinterpret_cast<char*>(pixels.data()),
                                      int(packed.size()), int(pixels.size() * 4)),
                  int(pixels.size() * 4));
        return pixels.at(size_t((y + 1) * width + x + 1));
    }

private:
    std::filesystem::path folder;
    std::string name;
    std::map<std::string, std::vector<double>> rows;
};

class BakerTest : public testing::Test {
protected:
    BakerTest() { art.Write("kit/kit.svg", KIT); }

    int Bake(std::vector<std::string> scales = {"1"}) {
        return BakeAtlases(art.Path(), output.Path(), scales);
    }
    Atlas Baked(const std::string& name, const std::string& scale = "1") const {
        return Atlas(output.Path() / scale, name);
    }

    TemporaryFolder art, output;
};

TEST_F(BakerTest, TrimsAndPlacesPictures) {
    art.Write("ui/box.svg", Svg("viewBox=\"-10 -10 40 20\" kit:pivot=\"origin\"", "<kit:box size=\"8\"/>"));
    Bake({"1", "1.5"});
    EXPECT_EQ(Baked("ui").Row("ui/box"),
              (std::vector<double>{8, 8, 10, 10, 40, 20, 0.25, 0.5, 0, 0, 0, 0, 1, 0}));
    EXPECT_EQ(Baked("ui", "1.5").Row("ui/box"),
              (std::vector<double>{12, 12, 15, 15, 60, 30, 0.25, 0.5, 0, 0, 0, 0, 1, 0}));
}

TEST_F(BakerTest, KeepsTheColourOfTransparentEdges) {
    art.Write("ui/faint.svg", Svg("viewBox=\"0 0 20 20\"",
                                  "<rect x=\"5\" y=\"5\" width=\"10\" height=\"10\" fill=\"red/0.5\"/>"));
    art.Write("ui/full.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"10\"/>"));
    Bake();
    Atlas ui = Baked("ui");
    EXPECT_EQ(ui.Pixel("ui/faint", 5, 5), 0x80ff0000u);  // not multiplied
    EXPECT_EQ(ui.Pixel("ui/faint", -1, 5), 0x00ff0000u); // empty, but red
    EXPECT_EQ(ui.Pixel("ui/full", -1, 5), 0xffff0000u);  // a picture that fills its box goes on beyond it
    EXPECT_EQ(ui.Row("ui/faint").back(), 0);
    EXPECT_EQ(ui.Row("ui/full").back(), 1);
}

TEST_F(BakerTest, KeepsTheFullBoxOfANineSlice) {
    art.Write("ui/panel.svg", Svg("viewBox=\"0 0 40 40\" kit:slice=\"8 10 12 14\"",
                                  "<kit:box size=\"20\" x=\"10\" y=\"10\"/>"));
    Bake({"1.5"});
    EXPECT_EQ(Baked("ui", "1.5").Row("ui/panel"),
              (std::vector<double>{60, 60, 0, 0, 60, 60, 0.5, 0.5, 12, 15, 18, 21, 1, 0}));
}

TEST_F(BakerTest, GivesMorePixelsToWhatIsShownEnlarged) {
    art.Write("birds/red/wing.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"10\"/>"));
    art.Write("ui/wing.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"10\"/>"));
    art.Write("enlarged.txt", "# from near by\n\nbirds 3 # on the stage\n");
    Bake({"1.5"});
    EXPECT_EQ(Baked("birds-red", "1.5").Row("birds/red/wing"),
              (std::vector<double>{45, 45, 0, 0, 45, 45, 0.5, 0.5, 0, 0, 0, 0, 3, 1}));
    EXPECT_EQ(Baked("ui", "1.5").Row("ui/wing")[0], 15);
    for (const auto& [line, message] :
         std::map<std::string, std::string>{{"bird 2", "enlarged.txt:1: no picture or folder 'bird'"},
                                            {"\nbirds", "enlarged.txt:2: after the name stands a number"}}) {
        art.Write("enlarged.txt", line);
        try {
            Bake();
            ADD_FAILURE() << "not noticed: " << line;
        } catch (const ArtError& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
}

TEST_F(BakerTest, CutsLargePicturesIntoRows) {
    art.Write("backdrop/lake/ground.svg",
              Svg("viewBox=\"0 0 10 3000\" kit:rows=\"2\"",
                  "<rect width=\"10\" height=\"1500\" fill=\"red\"/>"
                  "<rect y=\"1500\" width=\"10\" height=\"1500\" fill=\"red.dark\"/>"));
    Bake();
    Atlas lake = Baked("backdrop-lake");
    EXPECT_EQ(lake.Pixel("backdrop/lake/ground-1", 5, 1499), 0xffff0000u);
    // What a smoothed edge reads beyond the cut is the neighbour, so no seam shows.
    EXPECT_EQ(lake.Pixel("backdrop/lake/ground-1", 5, 1500), 0xff800000u);
    EXPECT_EQ(lake.Pixel("backdrop/lake/ground-2", 5, 0), 0xff800000u);
}

TEST_F(BakerTest, DressesAPictureWithAllItsParts) {
    art.Write("ui/land.svg",
              Svg("viewBox=\"0 0 12 4\"", "<kit:pair/><rect x=\"8\" width=\"2\" height=\"4\" fill=\"red\"/>"
                                          "<rect x=\"10\" width=\"2\" height=\"4\" fill=\"#00ff00\"/>"));
    art.Write("winter/land.svg",
              Svg("viewBox=\"0 0 12 4\"", "<kit:picture name=\"ui/land\" dress=\"winter\"/>"));
    Bake();
    Atlas usual = Baked("ui"), winter = Baked("winter");
    EXPECT_EQ(usual.Pixel("ui/land", 1, 1), 0xffff0000u);
    EXPECT_EQ(usual.Pixel("ui/land", 11, 1), 0xff00ff00u);
    EXPECT_EQ(winter.Pixel("winter/land", 1, 1), 0xff800000u);    // another part, made of the usual one
    EXPECT_EQ(winter.Pixel("winter/land", 9, 1), 0xff0000ffu);    // another colour
    EXPECT_GE(winter.Pixel("winter/land", 11, 1) & 0xffu, 0xf0u); // land is snow
}

TEST_F(BakerTest, BakesOnlyWhatChanged) {
    art.Write("ui/box.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"10\"/>"));
    art.Write("icons/dot.svg", Svg("viewBox=\"0 0 10 10\"", "<circle r=\"9\" fill=\"#00ff00\"/>"));
    EXPECT_EQ(Bake(), 2);
    EXPECT_EQ(Bake(), 0);

    std::string kit = KIT;
    art.Write("kit/kit.svg", kit.replace(kit.find("#ff0000"), 7, "#0000ff"));
    EXPECT_EQ(Bake(), 1);
    EXPECT_EQ(Baked("ui").Pixel("ui/box", 5, 5), 0xff0000ffu);

    // A picture that moved its pivot looks the same but isn't.
    art.Write("ui/box.svg", Svg("viewBox=\"0 0 10 10\" kit:pivot=\"0 0\"", "<kit:box size=\"10\"/>"));
    EXPECT_EQ(Bake(), 1);

    std::filesystem::remove_all(art.Path() / "icons");
    Bake();
    EXPECT_FALSE(std::filesystem::exists(output.Path() / "1/icons.atlas"));
    EXPECT_FALSE(std::filesystem::exists(output.Path() / "1/icons.pixels"));
}

TEST_F(BakerTest, BakesAgainWhatWasLost) {
    art.Write("ui/box.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"10\"/>"));
    art.Write("ui/land.svg", Svg("viewBox=\"0 0 10 10\"", "<kit:box size=\"8\"/>"));
    Bake();
    for (const char* lost : {"1/ui.atlas", "1/ui.pixels"}) {
        std::filesystem::remove(output / lost);
        EXPECT_EQ(Bake(), 1) << lost;
        std::filesystem::resize_file(output / lost, std::filesystem::file_size(output / lost) / 2);
        EXPECT_EQ(Bake(), 1) << lost;
        EXPECT_EQ(Bake(), 0) << lost;
    }
}

TEST_F(BakerTest, TellsMistakesWithFileAndLine) {
    struct Case {
        std::string attributes, content, message;
    };
    const std::string BOX = "viewBox=\"0 0 10 10\"";
    for (const Case& wrong : std::vector<Case>{
             {BOX, "<kit:bix size=\"1\"/>", ":2: no part 'bix'"},
             {BOX, "<g>\n<kit:box size=\"1\" color=\"red\"/></g>", ":3: part 'box' has no parameter 'color'"},
             {BOX, "<kit:box/>", ":2: part 'box' needs its parameter 'size'"},
             {BOX, "<rect fill=\"rad\"/>", ":2: no colour 'rad'"},
             {BOX, "<rect fill=\"down(red, red.drak)\"/>", ":2: no colour 'red.drak'"},
             {BOX, "<rect fill=\"dwon(red, red)\"/>", ":2: no gradient"},
             {BOX, "<rect width=\"{size + 1}\"/>", ":2: no parameter 'size'"},
             {BOX, "<rect width=\"{1 + }\"/>", ":2: a number is missing"},
             {BOX, "<kit:endless/>", "kit.svg:4: parts use each other in a circle"},
             {BOX, "<kit:picture name=\"ui/nothing\"/>", ":2: no picture 'ui/nothing'"},
             {BOX, "<kit:picture name=\"ui/wrong\" dress=\"sprnig\"/>", ":2: no dress 'sprnig'"},
             {BOX, "<g>", ":3: "},
             {"", "<g/>", ":1: a picture needs its size"},
             {BOX + " kit:pivto=\"0 0\"", "<g/>", ":1: a picture has no kit:pivto"},
         }) {
        art.Write("ui/wrong.svg", Svg(wrong.attributes, wrong.content));
        try {
            Bake();
            ADD_FAILURE() << "not noticed: " << wrong.content;
        } catch (const ArtError& error) {
            EXPECT_NE(std::string(error.what()).find(wrong.message), std::string::npos)
                << "said: " << error.what() << "\nnot: " << wrong.message;
        }
    }
}

TEST_F(BakerTest, ADressReplacesOnlyWhatIsThere) {
    using Case = std::array<std::string, 3>;
    for (const auto& [right, wrong, message] :
         {Case{"<kit:part name=\"box\" size=\"\" colour=\"red\"><kit:box",
               "<kit:part name=\"bix\" size=\"\" colour=\"red\"><kit:box", "no part 'bix' to dress"},
          Case{"name=\"red\" base=\"#0000ff\"", "name=\"rad\" base=\"#0000ff\"", "no colour 'rad'"}}) {
        std::string kit = KIT;
        ASSERT_NE(kit.find(right), kit.npos);
        art.Write("kit/kit.svg", kit.replace(kit.find(right), right.size(), wrong));
        try {
            Bake();
            ADD_FAILURE() << "not noticed: " << wrong;
        } catch (const ArtError& error) {
            EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
        }
    }
}

} // namespace
} // namespace orbrush::art
