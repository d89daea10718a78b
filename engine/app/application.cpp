#include "engine/app/application.h"

#include "engine/app/desktop_calls.h"
#include "engine/app/memory.h"
#include "engine/base/home.h"
#include "engine/draw/pictures.h"
#include "engine/draw/screen.h"
#include "engine/net/http_client.h"
#include "engine/sound/sound_mixer.h"
#include "engine/store/obscured_store.h"

#include <algorithm>
#include <chrono>
#include <stdexcept>

namespace orbrush {
namespace {
Application* current = nullptr;
int lastNumber = 0;

ApplicationOptions WithFolders(ApplicationOptions options) {
    if (options.saves.empty())
        options.saves = DataFolder() + "/orbrush";
    if (options.secrets.empty())
        options.secrets = ConfigFolder() + "/orbrush";
    return options;
}

constexpr long FRAMES_BETWEEN_LOOKS = 300;
// Seconds without a change, after which a window's size counts as settled.
constexpr double RESIZING_TIME = 0.3;
} // namespace

Application::Application(ApplicationOptions wanted)
    : options(WithFolders(std::move(wanted))), random(options.seed), world(clock),
      templates(world, options.resources), scenes(world, templates),
      plainStore(std::make_unique<PreferenceStore>(options.saves)),
      obscuredStore(std::make_unique<ObscuredStore>(options.saves)),
      sound(std::make_unique<SoundMixer>(
          options.baked + "/sound", options.hasLoudspeakers ? SoundOutput::Device : SoundOutput::Manual)),
      http(std::make_unique<HttpClient>(options.makeTransport ? options.makeTransport() : nullptr)),
      pictures(
          std::make_unique<Pictures>(options.baked + "/art", PixelsPerUnit({options.width, options.height}))),
      screen(std::make_unique<Screen>(world, options)), number(++lastNumber) {
    if (current)
        throw std::logic_error("one application runs already");
    current = this;
    if (options.isInWindow) {
        KeepFreedMemory();
        templates.ReadAhead();
    }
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

DateTime Application::DeviceTime() const {
    const std::chrono::duration<double> now = std::chrono::system_clock::now().time_since_epoch();
    const DateTime time = options.startsAt == DateTime()
                              ? DateTime::FromUnix(now.count())
                              : options.startsAt + TimeSpan::FromSeconds(clock.realTime);
    return DateTime{(time + deviceShift).ticks, DateKind::Utc};
}

MachineClock Application::ReadMachineClock() const {
    MachineClock now = options.startsAt == DateTime() ? MachineClock::Read() : options.machineClock;
    if (options.startsAt != DateTime())
        now.running = now.running + TimeSpan::FromSeconds(clock.realTime);
    now.running = now.running + passed;
    return now;
}

void Application::PassTime(TimeSpan time) {
    deviceShift = deviceShift + time;
    passed = passed + time;
}

void Application::Step() {
    if (options.isInWindow)
        WarmNewMemory();
    clock.realTime += Clock::STEP;
    Service<DesktopCalls>().Stepped();
    if (inBackground)
        return;
    sound->Advance(Clock::STEP);
    http->Deliver();
    clock.gameTime += clock.GameStep();
    ++clock.frame;
    input.Step();
    pointers.Step();
    world.Step([this] { tweens.Step(); });
    scenes.Step();
    layout.Step();
    screen->Forget();
    if (artFitsAt > 0 && clock.realTime > artFitsAt)
        FitArt();
    if (clock.frame % FRAMES_BETWEEN_LOOKS == 0)
        LookAfterMachine();
}

void Application::FitArt() {
    artFitsAt = 0;
    pictures->Fit(PixelsPerUnit({screen->Shown().width, screen->Shown().height}));
    screen->ForgetSizes();
}

std::shared_ptr<void>& Application::ServiceAt(const void* key) {
    return services[key];
}

void Application::LookAfterMachine() {
    plainStore->Flush(); // a disk that was full may have room again
    obscuredStore->Flush();
    const bool isShort = options.watchesMemory && IsMemoryShort();
    if (!std::exchange(wasMemoryShort, isShort) && isShort)
        world.LowMemory();
}

void Application::SetInBackground(bool away) {
    if (inBackground == away)
        return;
    inBackground = away;
    input.CancelAll();
    sound->SetSuspended(away);
    world.Pause(away);
}

Vec2 Application::ScreenSize() const {
    return {float(screen->Shown().width), float(screen->Shown().height)};
}

void Application::Resize(PictureSize size) {
    if (!screen->Resize(size))
        return;
    input.CancelAll(); // a finger that is down would leap
    screen->Visible(); // canvases take their new size before anybody looks at it
    world.ScreenResized();
    screen->Forget();
    screen->Visible();
    layout.Step();
    artFitsAt = clock.realTime + RESIZING_TIME;
}

void Application::End() {
    if (std::exchange(ended, true))
        return;
    if (!inBackground)
        world.Pause(true);
    world.Quit();
}

} // namespace orbrush
