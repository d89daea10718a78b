#include "engine/sound/loudspeakers.h"

#include "engine/base/log.h"
#include "engine/sound/sound_clip.h"

#include <SDL.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>
#include <utility>

namespace orbrush {
namespace {

using std::chrono::steady_clock;

constexpr std::chrono::seconds BETWEEN_LOOKS(1);
constexpr int LOOKS_UNTIL_CLOSED = 5; // who only glances at something else comes back to open ones
constexpr std::chrono::milliseconds PATIENCE(500); // a server that takes longer hangs
constexpr const char* SOUND_SERVER = "pulseaudio"; // SDL's name for all that speak its language

} // namespace

class Loudspeakers::Keeper {
public:
    explicit Keeper(Fill fill) : fill(std::move(fill)) {}

    /// On the thread of its own.
    void LookAfter();

    void SetInUse(bool value) {
        Tell([&] { isInUse = value; });
    }
    bool ArePlaying() const { return steady_clock::now() - filledAt.load() < PATIENCE; }
    /// `fill` isn't called any more.
    void End() {
        Tell([&] { isEnding = true; });
        std::lock_guard lock(filling);
        fill = nullptr;
    }

private:
    template <class Change> void Tell(Change change) {
        {
            std::lock_guard lock(mutex);
            change();
        }
        told.notify_one();
    }
    void Open();
    void Close();
    bool AreOpen() const { return device && SDL_GetAudioDeviceStatus(device) != SDL_AUDIO_STOPPED; }
    void FillNow(float* output, int frames);

    std::mutex mutex; // for what the thread is told
    std::condition_variable told;
    bool isInUse = true, isEnding = false;

    std::mutex filling;
    Fill fill;
    std::atomic<steady_clock::time_point> filledAt{steady_clock::time_point()};

    // Of the thread alone.
    std::string driver; // of SDL; empty until one has worked, or none has
    SDL_AudioDeviceID device = 0;
};

void Loudspeakers::Keeper::LookAfter() {
    // SDL knows one way for the whole process, and an earlier thread may still wait.
    static std::mutex onlyOne;
    const std::lock_guard alone(onlyOne);
    int unusedLooks = 0;
    std::unique_lock lock(mutex);
    while (!isEnding) {
        const bool isNeeded = isInUse;
        lock.unlock();
        unusedLooks = isNeeded ? 0 : unusedLooks + 1;
        if (isNeeded && !AreOpen())
            Open();
        if (unusedLooks == LOOKS_UNTIL_CLOSED)
            Close();
        lock.lock();
        if (!isEnding && isNeeded == isInUse)
            told.wait_for(lock, BETWEEN_LOOKS);
    }
    lock.unlock();
    Close();
}

/// Always from the start: nothing else finds a server that was restarted. SDL_InitSubSystem would do the
/// same, but two threads mustn't call it.
void Loudspeakers::Keeper::Open() {
    Close();
    SDL_AudioSpec wanted{};
    wanted.freq = SOUND_RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* keeper, Uint8* output, int bytes) {
        static_cast<Keeper*>(keeper)->FillNow(reinterpret_cast<float*>(output),
                                              bytes / int(2 * sizeof(float)));
    };
    if (SDL_AudioInit(driver.empty() ? nullptr : driver.c_str()) == 0)
        device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (device) {
        driver = SDL_GetCurrentAudioDriver(); // with another one we might take the sound card from the server
        SDL_PauseAudioDevice(device, 0);
    } else if (driver.empty()) {
        LogWarning(std::string("There is no sound: ") + SDL_GetError());
        driver = SOUND_SERVER; // may still come; sound cards that don't answer complain each time
    }
}

void Loudspeakers::Keeper::Close() {
    SDL_AudioQuit();
    device = 0;
}

void Loudspeakers::Keeper::FillNow(float* output, int frames) {
    std::lock_guard lock(filling);
    if (fill)
        fill(output, frames);
    else
        std::fill_n(output, 2 * frames, 0.0f);
    filledAt = steady_clock::now();
}

Loudspeakers::Loudspeakers(Fill fill) : keeper(std::make_shared<Keeper>(std::move(fill))) {
    std::packaged_task<void()> task([keeper = keeper] { keeper->LookAfter(); });
    end = task.get_future();
    std::thread(std::move(task)).detach();
}

/// A server that hangs mustn't keep the player from leaving the game.
Loudspeakers::~Loudspeakers() {
    keeper->End();
    end.wait_for(PATIENCE);
}

void Loudspeakers::SetInUse(bool value) {
    keeper->SetInUse(value);
}

bool Loudspeakers::ArePlaying() const {
    return keeper->ArePlaying();
}

} // namespace orbrush
