#include "engine/app/application.h"

#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"

#include <algorithm>
#include <stdexcept>

namespace orbrush {
namespace {
Application* current = nullptr;
int lastNumber = 0;

/// Screens are laid out for 720 x 1280, and all of that is shown whatever the picture's shape.
float PixelsPerUnit(const ApplicationOptions& options) {
    return std::min(float(options.width) / 720, float(options.height) / 1280);
}
} // namespace

Application::Application(ApplicationOptions wanted)
    : options(std::move(wanted)), random(options.seed), world(clock), templates(world, options.resources),
      scenes(world, templates),
      pictures(std::make_unique<Pictures>(options.baked + "/art", PixelsPerUnit(options))),
      screen(std::make_unique<Screen>(world, options)), number(++lastNumber) {
    if (current)
        throw std::logic_error("one application runs already");
    current = this;
}

Application::~Application() {
    world.Close(); // while App() still answers
    current = nullptr;
}

Application& Application::Current() {
    if (!current)
        throw std::logic_error("no application runs");
    return *current;
}

void Application::Step() {
    clock.realTime += Clock::STEP;
    if (inBackground)
        return;
    clock.gameTime += clock.GameStep();
    ++clock.frame;
    input.Step();
    pointers.Step();
    world.Step([this] { tweens.Step(); });
    scenes.Step();
    layout.Step();
    screen->Forget();
}

void Application::SetInBackground(bool away) {
    if (inBackground == away)
        return;
    inBackground = away;
    input.CancelAll();
    world.Pause(away);
}

void Application::End() {
    if (std::exchange(ended, true))
        return;
    if (!inBackground)
        world.Pause(true);
    world.Quit();
}

} // namespace orbrush
