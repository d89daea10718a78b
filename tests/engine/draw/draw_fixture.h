#pragma once

#include "engine/app/application.h"
#include "engine/base/project_folder.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/draw/sprite_renderer.h"
#include "tests/support/temporary_folder.h"
#include "tests/support/world_fixture.h"

#include <memory>

namespace orbrush {

constexpr uint32_t RED = 0xFFFF0000, GREEN = 0xFF00FF00, BLUE = 0xFF0000FF, BLACK = 0xFF000000, NOTHING = 0;

/// A small picture on which a unit of art is a pixel. Places in tests are pixels from its upper left corner.
class DrawTest : public testing::Test {
protected:
    static constexpr int WIDTH = 60, HEIGHT = 40;
    TemporaryFolder folder;
    LogCatcher log;
    std::unique_ptr<Application> app;
    Scene* scene = nullptr;
    Ref<Camera> camera;

    void SetUp() override { Start(WIDTH, HEIGHT); }

    void Start(int width, int height) {
        app.reset();
        ApplicationOptions options;
        options.resources = ProjectFolder() + "/resources";
        options.baked = folder.Path();
        options.saves = options.secrets = folder / "saves";
        options.width = width;
        options.height = height;
        app = std::make_unique<Application>(options);
        scene = &app->world.AddScene("Test");
        camera = &scene->Add("Camera").Add<Camera>();
        camera->halfHeight = float(height) / 2 / ART_UNITS;
    }

    static Picture Square(uint32_t color, int width = 20, int height = 20) {
        Pixels pixels(width, height);
        std::fill(pixels.data.begin(), pixels.data.end(), color);
        return MakePicture(pixels);
    }
    static Color ToColor(uint32_t pixel) {
        return {float(pixel >> 16 & 255) / 255, float(pixel >> 8 & 255) / 255, float(pixel & 255) / 255,
                float(pixel >> 24) / 255};
    }

    SpriteRenderer& AddSprite(const Picture& picture, float x = WIDTH / 2, float y = HEIGHT / 2) {
        Object& object = scene->Add("Sprite");
        object.SetPosition({(x - WIDTH / 2.0f) / ART_UNITS, (HEIGHT / 2.0f - y) / ART_UNITS});
        SpriteRenderer& renderer = object.Add<SpriteRenderer>();
        renderer.sprite = picture;
        return renderer;
    }
    Canvas& AddCanvas() {
        Canvas& canvas = scene->Add("Canvas").Add<Canvas>();
        canvas.reference = {WIDTH, HEIGHT};
        canvas.Fit();
        return canvas;
    }
    /// Around a middle.
    Image& AddImage(Object& parent, uint32_t color, Vec2 size, Vec2 middle = {WIDTH / 2, HEIGHT / 2}) {
        Object& object = parent.AddChild("Image");
        object.SetLayout({.sizeDelta = size});
        object.SetPosition({(middle.x - WIDTH / 2.0f) / ART_UNITS, (HEIGHT / 2.0f - middle.y) / ART_UNITS});
        Image& image = object.Add<Image>();
        image.color = ToColor(color);
        return image;
    }

    uint32_t PixelAt(int x, int y) { return app->screen->Draw().At(x, y); }
    Vec2 WorldAt(int x, int y) {
        return camera->PixelsToWorld({float(x) + 0.5f, app->ScreenSize().y - float(y) - 0.5f});
    }
};

} // namespace orbrush
