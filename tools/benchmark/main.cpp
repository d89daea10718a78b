// Times what players feel, and prints it as the table that stands in the README.

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/board/level_play.h"
#include "game/board/view/bubble_board_view.h"
#include "game/board/view/bubble_holder.h"
#include "game/ui/sound/base_manager.h"
#include "tools/benchmark/level_times.h"
#include "tools/benchmark/map_times.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/plain_loop.h"
#include "tools/benchmark/start_times.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <fstream>
#include <functional>
#include <vector>

using namespace orbrush;

namespace {

double Median(int times, const std::function<void()>& call) {
    std::vector<double> all;
    for (int i = 0; i < times; ++i)
        all.push_back(Milliseconds(call));
    std::nth_element(all.begin(), all.begin() + times / 2, all.end());
    return all[size_t(times / 2)];
}

/// Moves its object a little in every step, as everything does in a level.
class Sway final : public Component {
public:
    void OnStarted() override { middle = GetObject().LocalPosition(); }
    void OnStep() override {
        const float shift = 0.001f * std::sin(float(App().clock.gameTime) + middle.x);
        GetObject().SetLocalPosition(middle + Vec3{shift, shift});
    }

private:
    Vec3 middle;
};

/// Every fifth thing is tinted, every seventh half transparent.
Color ColorOf(int number) {
    return {number % 5 ? 1.0f : 0.8f, 1, number % 5 ? 1.0f : 0.6f, number % 7 ? 1.0f : 0.5f};
}

/// A backdrop, 300 bubbles, 99 pictures of the screen's frame and 60 texts; the same quads go into the plain
/// loop.
void FillScene(Scene& scene, PlainLoop& plain) {
    const float pixels = 160; // to a world unit
    scene.Add("Camera").Add<Camera>();
    Object& canvas = scene.Add("Canvas");
    canvas.Add<Canvas>().order = -1;
    auto addImage = [&](const Picture& picture, Vec2 place, Color color) {
        Object& object = canvas.AddChild("Image");
        object.SetAnchoredPosition(place);
        object.SetSize(picture->Size());
        Image& image = object.Add<Image>();
        image.sprite = picture;
        image.color = color;
        plain.Add(picture, {place.x + 360, 640 - place.y}, color);
    };
    Pixels sky(720, 1280);
    std::fill(sky.data.begin(), sky.data.end(), 0xFF4FA3E0);
    addImage(MakePicture(sky), {0, 0}, WHITE);
    const std::vector<Picture> icons = App().pictures->Folder("icons");
    for (int i = 0; i < 99; ++i)
        addImage(icons[size_t(i) % icons.size()], {float(i % 9) * 72 - 288, float(i / 9) * 72 - 600},
                 ColorOf(i));

    const std::vector<Picture> bubbles = App().pictures->Folder("bubbles");
    for (int i = 0; i < 300; ++i) {
        Object& object = scene.Add("Bubble");
        const Vec2 place{float(i % 15) * 44 - 308, 600 - float(i / 15) * 40};
        object.SetPosition(place / pixels);
        object.SetLocalScale(ART_UNITS / pixels);
        SpriteRenderer& renderer = object.Add<SpriteRenderer>();
        renderer.sprite = bubbles[size_t(i) % bubbles.size()];
        renderer.color = ColorOf(i);
        object.Add<Sway>();
        plain.Add(renderer.sprite, {place.x + 360, 640 - place.y}, renderer.color);
    }

    Object& front = scene.Add("Front");
    front.Add<Canvas>().order = 1;
    for (int i = 0; i < 60; ++i) {
        Object& object = front.AddChild("Text");
        const Vec2 place{float(i % 6) * 110 - 275, float(i / 6) * 120 - 560};
        object.SetAnchoredPosition(place);
        object.SetSize({110, 40});
        Text& text = object.Add<Text>();
        text.text = "Text " + std::to_string(i % 60);
        text.size = 28;
        text.color = ColorOf(i).WithAlpha(1);
        plain.Add(text.text, text.size, {place.x + 360, 640 - place.y}, text.color);
    }
}

struct BoardTimes {
    double worstStep = 0, step = 0, picture = 0;
};

/// A board of 200 bubbles on which bombs set off each other, with all that is seen of it.
BoardTimes TimeBoard(Application& app) {
    std::vector<std::vector<int>> rows;
    for (int y = 0; y < 19; ++y)
        for (int x = 0, count = y % 2 ? 11 : 10; x < count; ++x) {
            if (x == 0)
                rows.emplace_back();
            rows.back().push_back(x % 4 == 1 && y % 3 == 1 ? int(BubbleIds::BOMB) : 1 + (x / 2 + y) % 5);
        }
    MapData mapData;
    mapData.LoadData(WriteGrid(rows), "benchmark");
    PointRules points;
    LevelPlay::Setup setup;
    setup.level = 14;
    setup.mapData = &mapData;
    setup.pointRules = &points;
    LevelPlay play(setup);

    Scene& scene = app.world.AddScene("Board");
    scene.Add("Camera").Add<Camera>();
    scene.Add("Bubbles").Add<BubbleHolder>();
    scene.Add("Sounds").Add<BaseManager>();
    Ref<Object> board = app.templates.Make("board/BubbleBoard");
    BubbleBoardView& view = *board->Get<BubbleBoardView>();
    view.Show(play);
    std::vector<double> steps, pictures;
    for (int frame = 0; frame < 600; ++frame) {
        if (frame % 100 == 10)
            play.ShootBubble(60 + float(frame) / 10);
        steps.push_back(Milliseconds([&] {
            play.Frame();
            app.Step();
        }));
        pictures.push_back(Milliseconds([&] { app.screen->Draw(); }));
    }
    view.Leave();
    board->Destroy();
    app.world.RemoveScene(scene);
    for (std::vector<double>* all : {&steps, &pictures})
        std::sort(all->begin(), all->end());
    return {steps[steps.size() * 99 / 100], steps[steps.size() / 2], pictures[pictures.size() / 2]};
}

void Row(const char* what, double value, const char* unit, const char* wanted) {
    std::printf("| %s | %.3g %s | %s |\n", what, value, unit, wanted);
}

void PrintStartTimes() {
    const StartTimes start = TimeStart();
    Row("starting the game: the first picture", start.picture, "ms", "under 500 ms");
    Row("the same: Play can be pressed", start.play, "ms", "under 1500 ms");
}

void PrintLevelTimes() {
    const LevelTimes level = TimeLevel(20);
    Row("a level that is played: one step", level.step, "ms", "step and picture under 16 ms");
    Row("the same: the slowest step of a hundred", level.worstStep, "ms", "");
    Row("the same: one picture", level.picture, "ms", "");
    Row("the same: the slowest picture of a hundred", level.worstPicture, "ms", "");
}

void PrintMapTimes() {
    const MapTimes map = TimeMap(60);
    Row("opening the map", map.opening, "ms", "under 300 ms");
    Row("scrolling the map: a step and a picture", map.frame, "ms", "under 16 ms");
    Row("the same: the slowest of a hundred", map.slowestFrame, "ms", "under 16 ms");
    Row("the same: the slowest of a minute", map.worstFrame, "ms", "");
    Row("memory gained in an hour of scrolling the map", map.megabytes, "MB", "none");
}

} // namespace

/// With "start", "level" or "map", only the times of that.
int main(int count, char** words) {
    const std::string wanted = count > 1 ? words[1] : "";
    if (wanted == "start")
        return PrintStartTimes(), 0;
    if (wanted == "level")
        return PrintLevelTimes(), 0;
    if (wanted == "map")
        return PrintMapTimes(), 0;
    const BoardTimes board = TimeBoard(*std::make_unique<Application>(ApplicationOptions()));
    std::unique_ptr<Application> app;
    std::unique_ptr<PlainLoop> plain;
    const double start = Milliseconds([&] {
        app = std::make_unique<Application>(ApplicationOptions());
        plain = std::make_unique<PlainLoop>(app->options.width, app->options.height);
        FillScene(app->world.AddScene("Benchmark"), *plain);
        app->Step();
        app->screen->Draw();
    });

    for (int i = 0; i < 10; ++i)
        app->screen->Draw();
    const double step = Median(500, [&] { app->Step(); });
    // In turns, so that both meet the same other work on the machine.
    double drawing = 1e9, copying = 1e9;
    for (int i = 0; i < 20; ++i) {
        drawing = std::min(drawing, Median(9, [&] { app->screen->Draw(); }));
        copying = std::min(copying, Median(9, [&] { plain->Draw(); }));
    }

    Object& canvas = *app->world.FindObject("Front");
    Object& panel = canvas.AddChild("Panel");
    panel.SetActive(false);
    for (int i = 0; i < 199; ++i) {
        Object& child = panel.AddChild("Part");
        i % 2 ? void(child.Add<Image>().sprite = app->pictures->Find("icons/coin"))
              : void(child.Add<Text>().text = "Part");
    }
    const double copy = Median(200, [&] { panel.Copy(&canvas)->Destroy(); });

    auto play = [&](int minutes) {
        for (int i = 0; i < minutes * 60; ++i) {
            Ref<Object> opened = panel.Copy(&canvas);
            opened->SetActive(true);
            opened->Child(0).Get<Text>()->text = std::to_string(i % 60);
            for (int frame = 0; frame < 60; ++frame)
                app->Step();
            app->screen->Draw();
            opened->Destroy();
        }
    };
    play(10);
    const double before = MegabytesInUse();
    play(60);
    const double gained = MegabytesInUse() - before;
    plain.reset();
    app.reset(); // those below start the game themselves

    std::printf("| 300 bubbles, 100 pictures, 60 texts at 720 x 1280 | measured | wanted |\n|---|---|---|\n");
    Row("one step", step, "ms", "under 0.5 ms");
    Row("one picture", drawing, "ms", "");
    Row("the same by a plain loop of SDL copies", copying, "ms", "");
    Row("ratio of both", drawing / copying, "", "under 1.3");
    Row("a board of 200 bubbles with explosions: one step", board.step, "ms", "under 0.3 ms");
    Row("the same: the slowest step of a hundred", board.worstStep, "ms", "");
    Row("the same: one picture", board.picture, "ms", "");
    PrintStartTimes();
    PrintLevelTimes();
    PrintMapTimes();
    Row("copy of a template of 200 objects", copy, "ms", "under 3 ms");
    Row("from the start to the first picture", start, "ms", "under 500 ms");
    Row("memory gained in an hour of game time", gained, "MB", "none");
}
