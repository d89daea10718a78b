#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/image_file.h"
#include "engine/draw/screen.h"
#include "engine/motion/skeleton/skeleton.h"
#include "engine/object/scene.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

using namespace orbrush;

namespace {

constexpr const char* USAGE =
    R"(orbrush-film FILE.png [--every FRAMES] [--columns N] [--size WxH] [--warm SECONDS]
             [--view UNITS] WHAT...
    puts moments of a movement side by side, to judge it. WHAT is
    fox:Idle            a figure of resources/skeletons and its animation; several play one after another
    effects/Confetti    a template, in the world
)";

struct Film {
    std::string file;
    int every = 6, columns = 10, width = 240, height = 280;
    float warm = 0, view = 4.2f;
    std::vector<std::string> subjects;
};

bool Read(int count, char** values, Film& film) {
    for (int i = 1; i < count; ++i) {
        const std::string word = values[i];
        const char* value = i + 1 < count ? values[i + 1] : "";
        if (word == "--every")
            film.every = std::max(1, std::atoi(value)), ++i;
        else if (word == "--columns")
            film.columns = std::max(1, std::atoi(value)), ++i;
        else if (word == "--warm")
            film.warm = float(std::atof(value)), ++i;
        else if (word == "--view")
            film.view = float(std::atof(value)), ++i;
        else if (word == "--size" && std::sscanf(value, "%dx%d", &film.width, &film.height) == 2)
            ++i;
        else if (film.file.empty())
            film.file = word;
        else
            film.subjects.push_back(word);
    }
    return !film.subjects.empty();
}

/// Starts a subject and tells how long it takes.
float Show(Scene& scene, const std::string& subject, Ref<Skeleton>& skeleton) {
    const size_t colon = subject.find(':');
    if (colon == subject.npos)
        return App().templates.Make(subject) ? 2 : 0;
    const std::string figure = subject.substr(0, colon), animation = subject.substr(colon + 1);
    if (!skeleton) {
        Object& object = scene.Add(figure);
        object.SetLocalPosition({-0.1f, App().screen->MainCamera()->halfHeight * -0.88f, 0});
        skeleton = &object.Add<Skeleton>();
        skeleton->figure = figure;
    }
    if (!skeleton->Play(animation, true))
        std::fprintf(stderr, "%s has no animation %s\n", figure.c_str(), animation.c_str());
    return skeleton->DurationOf(animation);
}

} // namespace

int main(int count, char** values) {
    Film film;
    if (!Read(count, values, film)) {
        std::fputs(USAGE, stderr);
        return 2;
    }
    ApplicationOptions options;
    options.width = film.width;
    options.height = film.height;
    options.saves = std::filesystem::temp_directory_path() / "orbrush-film";
    Application app(options);
    Scene& scene = app.world.AddScene("Film");
    Camera& camera = scene.Add("Camera").Add<Camera>();
    camera.halfHeight = film.view / 2;
    camera.clearColor = {0.62f, 0.8f, 0.62f, 1};

    std::vector<Pixels> pictures;
    Ref<Skeleton> skeleton;
    for (const std::string& subject : film.subjects) {
        const int frames = int(Show(scene, subject, skeleton) * 60);
        for (int frame = int(-film.warm * 60); frame < frames; ++frame) {
            app.Step();
            if (frame >= 0 && frame % film.every == 0)
                pictures.push_back(app.screen->Draw());
        }
    }
    const int rows = (int(pictures.size()) + film.columns - 1) / film.columns;
    Pixels sheet(film.width * std::min(film.columns, int(pictures.size())), film.height * rows);
    for (size_t i = 0; i < pictures.size(); ++i)
        for (int y = 0; y < film.height; ++y)
            std::copy_n(pictures[i].Row(y), film.width,
                        sheet.Row(int(i) / film.columns * film.height + y) +
                            int(i) % film.columns * film.width);
    return WritePng(film.file, sheet) ? 0 : 1;
}
