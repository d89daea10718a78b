#include "engine/app/application.h"

#include <stdexcept>

namespace orbrush {
namespace {
Application* current = nullptr;
int lastNumber = 0;
} // namespace

Application::Application(ApplicationOptions wanted)
    : options(std::move(wanted)), random(options.seed), world(clock), tweens(clock),
      templates(world, options.resources), scenes(world, templates),
      number(++lastNumber) {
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
    world.Step([this] { tweens.Step(); });
    scenes.Step();
}

void Application::SetInBackground(bool away) {
    if (inBackground == away)
        return;
    inBackground = away;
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
