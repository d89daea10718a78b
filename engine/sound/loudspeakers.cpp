#include "engine/sound/loudspeakers.h"

#include "engine/sound/sound_clip.h"

#include <SDL.h>

#include <chrono>
#include <stdexcept>
#include <utility>

namespace orbrush {
namespace {

constexpr std::chrono::seconds BETWEEN_LOOKS(1);
constexpr int LOOKS_UNTIL_CLOSED = 5; // who only glances at something else comes back to open ones

} // namespace

Loudspeakers::Loudspeakers(Fill fill) : fill(std::move(fill)) {
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0)
        throw std::runtime_error(SDL_GetError());
    driver = SDL_GetCurrentAudioDriver();
    Open();
    if (!device) {
        const std::string problem = SDL_GetError();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        throw std::runtime_error(problem);
    }
    keeper = std::thread([this] { LookAfter(); });
}

Loudspeakers::~Loudspeakers() {
    {
        std::lock_guard lock(mutex);
        isEnding = true;
    }
    told.notify_one();
    keeper.join();
    Close();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Loudspeakers::SetInUse(bool value) {
    {
        std::lock_guard lock(mutex);
        isInUse = value;
    }
    told.notify_one();
}

void Loudspeakers::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = SOUND_RATE;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    wanted.callback = [](void* speakers, Uint8* output, int bytes) {
        static_cast<Loudspeakers*>(speakers)->fill(reinterpret_cast<float*>(output),
                                                   bytes / int(2 * sizeof(float)));
    };
    device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    isOpen = device != 0;
    if (device)
        SDL_PauseAudioDevice(device, 0);
}

void Loudspeakers::Close() {
    isOpen = false;
    if (device)
        SDL_CloseAudioDevice(std::exchange(device, 0));
}

bool Loudspeakers::AreCutOff() const {
    return SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED;
}

void Loudspeakers::LookAfter() {
    int unusedLooks = 0;
    std::unique_lock lock(mutex);
    while (!isEnding) {
        const bool isNeeded = isInUse;
        lock.unlock();
        unusedLooks = isNeeded ? 0 : unusedLooks + 1;
        if (unusedLooks == LOOKS_UNTIL_CLOSED)
            Close();
        if (isNeeded && !device)
            Open();
        if (isNeeded && AreCutOff()) {
            // Only a new start finds the new server. With another driver we might take the sound card from
            // it.
            Close();
            if (SDL_AudioInit(driver.c_str()) == 0)
                Open();
        }
        lock.lock();
        if (!isEnding && isNeeded == isInUse)
            told.wait_for(lock, BETWEEN_LOOKS);
    }
}

} // namespace orbrush
