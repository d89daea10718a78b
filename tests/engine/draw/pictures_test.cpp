#include "engine/draw/image_file.h"
#include "engine/draw/page.h"
#include "engine/draw/text.h"
#include "engine/draw/text_pictures.h"
#include "engine/draw/window.h"
#include "tests/engine/draw/draw_fixture.h"
#include "tests/support/happens.h"

#include <SDL.h>
#include <lz4.h>

namespace orbrush {
namespace {

class BakedTest : public DrawTest {
protected:
    /// Writes an atlas as the baker does. `pixels` have a border; the rest is what the index tells of each
    /// picture.
    void Bake(const std::string& atlas, const std::vector<std::pair<std::string, Pixels>>& pictures) {
        std::string index, content;
        for (const auto& [facts, pixels] : pictures) {
            const int size = int(pixels.data.size() * 4);
            std::string packed(size_t(LZ4_compressBound(size)), '\0');
            packed.resize(size_t(LZ4_compress_default(reinterpret_cast<const char*>(pixels.data.data()),
                                                      packed.data(), size, int(packed.size()))));
            const size_t name = facts.find(' ');
            index += facts.substr(0, name) + " " + std::to_string(content.size()) + " " +
                     std::to_string(packed.size()) + " " + std::to_string(pixels.width - 2) + " " +
                     std::to_string(pixels.height - 2) + facts.substr(name) + "\n";
            content += packed;
        }
        folder.Write("art/" + atlas + ".pixels", content);
        folder.Write("art/" + atlas + ".atlas", index);
    }
    static Pixels Filled(int width, int height, uint32_t color) {
        Pixels pixels(width, height);
        std::fill(pixels.data.begin(), pixels.data.end(), color);
        return pixels;
    }

    // "things/dot": 2 x 2 red pixels, cut out of 8 x 6 at 5, 1. Two others can't be read.
    void SetUp() override {
        Pixels dot(4, 4);
        for (int y = 1; y < 3; ++y)
            for (int x = 1; x < 3; ++x)
                dot.Row(y)[x] = 0x80FF0000; // half transparent, as files hold it
        Bake("0.75/things", {{"things/dot 5 1 6 5 0.5 0.5 0 0 0 0 1 0", dot}});
        Bake("1/things", {{"things/dot 5 1 8 6 0.5 0.5 0 0 0 0 1 0", dot}});
        folder.Write("art/1/wrong.pixels", "nothing that was ever packed");
        folder.Write("art/1/wrong.atlas", "things/broken 1 9 8 8 0 0 8 8 0.5 0.5 0 0 0 0 1 0\n"
                                          "things/far 20 900 8 8 0 0 8 8 0.5 0.5 0 0 0 0 1 0\n"
                                          "things/nonsense 0 3\n");
        Start(720, 1280);
        camera->halfHeight = 6.4f;
    }
};

TEST_F(BakedTest, BakedPicturesStandWhereTheyWereCutOut) {
    EXPECT_EQ(app->pictures->Scale(), 1);
    EXPECT_EQ(app->pictures->Folder("things").size(), 3u);
    EXPECT_TRUE(app->pictures->Folder("thing").empty());
    EXPECT_TRUE(log.Saw("nonsense"));
    app->pictures->Preload("things");
    const Picture dot = app->pictures->Find("things/dot");
    scene->Add("Dot").Add<SpriteRenderer>().sprite = dot;
    EXPECT_EQ(PixelAt(361, 638), 0xFF800000); // 360 - 4 + 5, 640 - 3 + 1
    EXPECT_EQ(PixelAt(362, 639), 0xFF800000);
    EXPECT_EQ(PixelAt(360, 638), BLACK);
    EXPECT_EQ(PixelAt(361, 640), BLACK);

    const Pixels whole = PixelsOf(dot);
    EXPECT_EQ(whole.width, 8);
    EXPECT_EQ(whole.At(5, 1), 0x80800000);
    EXPECT_EQ(whole.At(4, 1), NOTHING);

    Start(540, 960);
    EXPECT_EQ(app->pictures->Scale(), 0.75f);
}

TEST_F(BakedTest, PicturesShrinkToTheScreenBeforeTheyAreDrawn) {
    const Pixels green = Filled(13, 11, 0xFF00FF00);
    Bake("1/halves", {{"halves/lower 0 0 11 9 0.5 0.5 0 0 0 0 1 1", green},
                      {"halves/upper 0 0 11 9 0.5 0.5 0 0 0 0 1 1", green}});
    for (int height = 970; height < 1280; height += 37) {
        SCOPED_TRACE(height);
        Start(height * 9 / 16, height);
        camera->halfHeight = 640 / ART_UNITS;
        EXPECT_NEAR(app->pictures->Scale(), float(height) / 1280, 0.002f);
        for (const char* half : {"upper", "lower"}) { // they meet in the middle
            Object& object = scene->Add(half);
            object.SetPosition({0, (half[0] == 'u' ? 4.5f : -4.5f) / ART_UNITS});
            object.Add<SpriteRenderer>().sprite = app->pictures->Find("halves/" + std::string(half));
        }
        for (int y = -5; y < 5; ++y)
            EXPECT_EQ(PixelAt(app->screen->Shown().width / 2, height / 2 + y), GREEN) << y;
    }
}

TEST_F(BakedTest, MorePixelsMakeNoLargerPicture) {
    Bake("1/birds", {{"birds/wing 0 0 12 24 0.5 0.5 0 0 0 0 3 1", Filled(14, 26, RED)}});
    for (int width : {720, 630}) {
        Start(width, width * 16 / 9);
        EXPECT_NEAR(app->pictures->Find("birds/wing")->Size().y, 8, 0.2) << width;
    }
}

TEST_F(BakedTest, PanelsAreFilledInWindowsOfAnySize) {
    Bake("0.75/panels", {{"panels/pill 0 0 9 9 0.5 0.5 4 4 4 4 1 0", Filled(11, 11, 0xFF00FF00)}});
    for (int height = 430; height < 960; height += 53) {
        SCOPED_TRACE(height);
        Start(height * 9 / 16, height);
        Canvas& canvas = AddCanvas();
        canvas.reference = {720, 1280};
        AddImage(canvas.GetObject(), 0xFFFFFFFF, {300, 300}).sprite = app->pictures->Find("panels/pill");
        EXPECT_EQ(PixelAt(app->screen->Shown().width / 2, height / 2), GREEN);
    }
}

TEST_F(BakedTest, NoPictureHaltsForWhatMustBeReadFirst) {
    scene->Add("Dot").Add<SpriteRenderer>().sprite = app->pictures->Find("things/dot");
    app->screen->DrawInTime();
    EXPECT_TRUE(Happens([&] { return app->screen->IsComplete(); }, [&] { app->screen->DrawInTime(); }));
    EXPECT_EQ(app->screen->Shown().At(361, 638), 0xFF800000);
}

TEST_F(BakedTest, OnlyWhatIsSeenTakesMemory) {
    const std::string facts = " 0 0 300 300 0.5 0.5 0 0 0 0 1 1";
    Bake("1/lands",
         {{"lands/map" + facts, Filled(302, 302, RED)}, {"lands/ship" + facts, Filled(302, 302, RED)}});
    Bake("1/lands-far", {{"lands/far/isle" + facts, Filled(302, 302, RED)}});
    Start(720, 1280);
    Pictures& pictures = *app->pictures;
    const Picture map = pictures.Find("lands/map"), ship = pictures.Find("lands/ship"),
                  isle = pictures.Find("lands/far/isle");
    pictures.Preload("lands");
    EXPECT_TRUE(Happens([&] { return map->page->IsReady() && ship->page->IsReady(); }));
    EXPECT_FALSE(isle->page->IsReady()) << "another folder's turn comes later";

    scene->Add("Map").Add<SpriteRenderer>().sprite = map;
    for (int i = 0; i < 700; ++i)
        app->screen->DrawInTime();
    EXPECT_GT(ship->page->Bytes(), 0u) << "there was room for it";
    pictures.DropUnused();
    EXPECT_EQ(ship->page->Bytes(), 0u);
    EXPECT_GT(map->page->Bytes(), 0u);
}

TEST_F(BakedTest, WhatIsMissingIsMarkedAndToldOnce) {
    const std::string name = "things/gone" + std::to_string(app->number); // logged once in a process
    for (int i = 0; i < 3; ++i)
        scene->Add("Missing").Add<SpriteRenderer>().sprite = app->pictures->Find(name);
    const uint32_t seen = PixelAt(360, 640);
    EXPECT_TRUE(seen == 0xFFFFFFFF || seen == 0xFFFF00C8);
    EXPECT_EQ(std::count_if(log.lines.begin(), log.lines.end(),
                            [&](auto& line) { return line.find(name) != line.npos; }),
              1);

    for (const char* broken : {"things/broken", "things/far"})
        scene->Add("Broken").Add<SpriteRenderer>().sprite = app->pictures->Find(broken);
    app->screen->Draw();
    EXPECT_TRUE(log.Saw("wrong.pixels can't be read"));
}

TEST_F(BakedTest, AnIndexThatIsMissingIsTold) {
    std::filesystem::remove(folder / "art/1/things.atlas");
    Start(720, 1280);
    EXPECT_TRUE(log.Saw("art/1/things.atlas"));
    EXPECT_FALSE(log.Saw("art/1/wrong.atlas can't"));
}

TEST_F(BakedTest, ATemplateNamesPicturesMaterialsAndLayers) {
    TemporaryFolder resources;
    resources.Write("templates/Good.xml", R"(<template><object size="10 10">
  <Image sprite="things/dot" overrideSprite="" material="grey" sortingLayer="UI" fillFrom="clockwise"/>
</object></template>)");
    resources.Write("templates/Bad.xml", R"(<template><object size="10 10">
  <Image sprite="things/dott"/>
  <SpriteRenderer sortingLayer="Behind"/>
  <Text fontMaterial="grey"/>
</object></template>)");
    Templates templates(app->world, resources.Path());
    Ref<Object> good = templates.Make("Good");
    ASSERT_TRUE(good);
    EXPECT_TRUE(good->Get<Image>()->sprite == app->pictures->Find("things/dot"));
    EXPECT_EQ(FormatText(good->Get<Image>()->material), "grey");
    EXPECT_FALSE(log.Saw("Good.xml"));
    templates.Make("Bad");
    EXPECT_TRUE(log.Saw("Bad.xml:2: sprite: there is no picture \"things/dott\""));
    EXPECT_TRUE(log.Saw("Bad.xml:3: sortingLayer: there is no sorting layer \"Behind\""));
    EXPECT_TRUE(log.Saw("Bad.xml:4: fontMaterial: there is no material \"grey\""));
}

TEST(ImageFileTest, ImagesComeFromBytesAndGoBack) {
    Pixels pixels(3, 2);
    pixels.data = {RED, GREEN, BLUE, NOTHING, 0x80400080, 0xFFFFFFFF};
    const std::string png = EncodePng(pixels);
    const std::optional<Pixels> back = DecodeImage(png);
    ASSERT_TRUE(back);
    EXPECT_EQ(back->width, 3);
    EXPECT_EQ(back->data, pixels.data);
    EXPECT_FALSE(DecodeImage(png.substr(0, png.size() / 2)));
    EXPECT_FALSE(DecodeImage(""));
    EXPECT_FALSE(DecodeImage("<html>not found</html>"));
    EXPECT_FALSE(DecodeImage("\xFF\xD8\xFF\xE0 and then nothing that a JPEG would have"));
}

TEST_F(DrawTest, ManyTextsDoNotFillTheMemory) {
    TextPictures& texts = app->Service<TextPictures>();
    TextStyle style;
    style.size = 300;
    const std::shared_ptr<const DrawnText> hidden = texts.Get("hidden", style, 2, 1),
                                           seen = texts.Get("seen", style, 2, 1);
    EXPECT_EQ(texts.Get("hidden", style, 2, 1), hidden);
    for (int i = 2; i < 30; ++i) {
        seen->picture->page->lastUsed = i;
        texts.Get("text " + std::to_string(i), style, 2, i);
    }
    EXPECT_LE(texts.Bytes(), TextPictures::ROOM);
    EXPECT_FALSE(hidden->picture) << "whoever holds it keeps its memory";
    EXPECT_EQ(texts.Get("seen", style, 2, 30), seen);
}

TEST_F(DrawTest, ATextThatWasDroppedIsDrawnAnew) {
    Object& canvas = scene->Add("Canvas");
    canvas.Add<Canvas>();
    canvas.AddChild("Text").Add<Text>().text = "OK";
    const Pixels before = app->screen->Draw();
    TextStyle large;
    large.size = 300;
    for (int i = 0; i < 30; ++i)
        app->Service<TextPictures>().Get("text " + std::to_string(i), large, 2, 1000);
    EXPECT_EQ(app->screen->Draw().data, before.data);
    EXPECT_NE(std::ranges::adjacent_find(before.data, std::not_equal_to()), before.data.end())
        << "no letters";
}

TEST_F(DrawTest, TextsShareTheSizeThatFitsAll) {
    Start(720, 1280);
    Canvas& canvas = scene->Add("Canvas").Add<Canvas>();
    auto add = [&](const std::string& words) -> Text& {
        Object& object = (*canvas).AddChild("Text");
        object.SetLayout({.sizeDelta = {200, 60}});
        Text& text = object.Add<Text>();
        text.text = words;
        text.bestFit = true;
        text.wrap = false;
        return text;
    };
    Text& small = add("OK");
    Text& wide = add("Much more than that");
    EXPECT_EQ(small.ShownSize(), 40);
    EXPECT_LT(wide.ShownSize(), 30);
    small.fitGroup = wide.fitGroup = &*canvas;
    EXPECT_EQ(small.ShownSize(), wide.ShownSize());
}

TEST_F(DrawTest, ThePictureFillsAWindowOfAnyShape) {
    SDL_setenv("SDL_VIDEODRIVER", "dummy", 1);
    Window window("Test", {360, 640});
    EXPECT_EQ(window.WantedPicture(), (PictureSize{360, 640}));
    window.Show(Pixels(360, 640));
    EXPECT_FALSE(window.NeedsPicture());
    SDL_SetWindowSize(window.Handle(), 1000, 500);
    EXPECT_TRUE(window.NeedsPicture());
    EXPECT_EQ(window.ToPicture({500, 250}), (Vec2{180, 320})); // until a new one is drawn
    window.Show(Pixels(1000, 500));
    EXPECT_EQ(window.ToPicture({500, 0}), (Vec2{500, 500}));
    SDL_SetWindowSize(window.Handle(), 1440, 2560); // finer than the art: stretched
    EXPECT_EQ(window.WantedPicture(), (PictureSize{1080, 1920}));
}

} // namespace
} // namespace orbrush
