#include "engine/app/memory.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "tools/benchmark/measure.h"
#include "tools/benchmark/parts.h"
#include "tools/benchmark/plain_loop.h"
#include "tools/benchmark/rows.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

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

/// A panel of 200 objects, asleep.
Object& AddPanel(Object& canvas) {
    Object& panel = canvas.AddChild("Panel");
    panel.SetActive(false);
    for (int i = 0; i < 199; ++i) {
        Object& child = panel.AddChild("Part");
        i % 2 ? void(child.Add<Image>().sprite = App().pictures->Find("icons/coin"))
              : void(child.Add<Text>().text = "Part");
    }
    return panel;
}

Object& AddCanvas(Application& app) {
    Scene& scene = app.world.AddScene("Benchmark");
    scene.Add("Camera").Add<Camera>();
    Object& canvas = scene.Add("Canvas");
    canvas.Add<Canvas>();
    return canvas;
}

} // namespace

void TimeScene() {
    const OwnSaves saves;
    Application app(saves.Options());
    PlainLoop plain(app.options.width, app.options.height);
    FillScene(app.world.AddScene("Benchmark"), plain);
    for (int i = 0; i < 10; ++i) {
        app.Step();
        app.screen->Draw();
    }
    Tell({"300 bubbles, 100 pictures, 60 texts: one step", Median(500, [&] { app.Step(); }), "ms",
          "under 0.5 ms"});
    // In turns, so that both meet the same other work on the machine; with the work of those who help to
    // draw.
    double drawing = 1e9, copying = 1e9;
    for (int i = 0; i < 20; ++i) {
        drawing = std::min(drawing, Median(
                                        9, [&] { app.screen->Draw(); }, CLOCK_PROCESS_CPUTIME_ID));
        copying = std::min(copying, Median(
                                        9, [&] { plain.Draw(); }, CLOCK_PROCESS_CPUTIME_ID));
    }
    Tell({"the same: one picture, as a share of a plain loop of SDL copies", drawing / copying, "",
          "under 1.3"});
}

void TimeTemplate() {
    const OwnSaves saves;
    Application app(saves.Options());
    Object& canvas = AddCanvas(app);
    Object& panel = AddPanel(canvas);
    Tell({"a copy of a template of 200 objects", Median(200, [&] { panel.Copy(&canvas)->Destroy(); }), "ms",
          "under 3 ms"});
}

void TimeMemory() {
    const OwnSaves saves;
    Application app(saves.Options());
    Object& canvas = AddCanvas(app);
    Object& panel = AddPanel(canvas);
    const auto play = [&](int minutes) {
        for (int i = 0; i < minutes * 60; ++i) {
            Ref<Object> opened = panel.Copy(&canvas);
            opened->SetActive(true);
            opened->Child(0).Get<Text>()->text = std::to_string(i % 60);
            for (int frame = 0; frame < 60; ++frame)
                app.Step();
            app.screen->Draw();
            opened->Destroy();
        }
    };
    play(10);
    const double before = MegabytesInUse();
    play(60);
    Tell({"memory gained in an hour of game time", std::max(0.0, MegabytesInUse() - before), "MB", "none"});
}

} // namespace orbrush
