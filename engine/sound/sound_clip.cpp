#include "engine/sound/sound_clip.h"

#include "engine/app/application.h"
#include "engine/base/mapped_file.h"
#include "engine/sound/sound_mixer.h"

#include <cmath>
#include <cstring>
#include <span>
#include <stdexcept>

namespace orbrush {

namespace {

template <typename T> T ReadAt(const std::span<const uint8_t> file, size_t offset) {
    T value{};
    if (offset + sizeof(T) <= file.size())
        std::memcpy(&value, file.data() + offset, sizeof(T));
    return value;
}

bool HasTag(const std::span<const uint8_t> file, size_t offset, const char* tag) {
    return offset + 4 <= file.size() && std::memcmp(file.data() + offset, tag, 4) == 0;
}

} // namespace

std::shared_ptr<const SoundClip> SoundClip::Open(const std::string& name, const std::filesystem::path& path) {
    const auto mapped = std::make_shared<MappedFile>(path);
    const std::span<const uint8_t> file = mapped->Bytes();
    if (file.empty())
        throw std::runtime_error(path.string() + ": can't be read");
    mapped->BeginToFetch(); // so that the mixing thread doesn't wait for the disk
    if (!HasTag(file, 0, "RIFF") || !HasTag(file, 8, "WAVE"))
        throw std::runtime_error(path.string() + ": not a WAV file");
    std::shared_ptr<SoundClip> clip(new SoundClip);
    clip->name = name;
    int format = 0, bits = 0;
    for (size_t offset = 12; offset + 8 <= file.size();) {
        size_t size = ReadAt<uint32_t>(file, offset + 4);
        size_t body = offset + 8;
        if (HasTag(file, offset, "fmt ")) {
            format = ReadAt<uint16_t>(file, body);
            clip->channels = ReadAt<uint16_t>(file, body + 2);
            clip->rate = int(ReadAt<uint32_t>(file, body + 4));
            bits = ReadAt<uint16_t>(file, body + 14);
        } else if (HasTag(file, offset, "data")) {
            if (format != 1 || bits != 16 || clip->channels < 1 || clip->channels > 2 || clip->rate < 8000 ||
                clip->rate > 192000)
                throw std::runtime_error(path.string() +
                                         ": only 16-bit sound with one or two channels plays");
            clip->samples = reinterpret_cast<const int16_t*>(file.data() + body);
            clip->frames = int64_t(std::min(size, file.size() - body) / (2 * size_t(clip->channels)));
        }
        offset = body + size + size % 2;
    }
    if (clip->frames == 0)
        throw std::runtime_error(path.string() + ": holds no sound");
    clip->memory = mapped;
    return clip;
}

SoundClip::SoundClip(const std::string& name, int channels, std::vector<int16_t> data)
    : name(name), channels(channels), frames(int64_t(data.size()) / channels) {
    auto kept = std::make_shared<std::vector<int16_t>>(std::move(data));
    samples = kept->data();
    memory = kept;
}

std::shared_ptr<const SoundClip> SoundClip::Placeholder(const std::string& name) {
    constexpr double SECONDS = 0.12, PITCH = 330;
    std::vector<int16_t> samples(size_t(SECONDS * SOUND_RATE));
    for (size_t i = 0; i < samples.size(); ++i) {
        double part = double(i) / double(samples.size());
        double swell = std::sin(M_PI * part);
        samples[i] = int16_t(5000 * swell * swell * std::sin(2 * M_PI * PITCH * double(i) / SOUND_RATE));
    }
    auto clip = std::make_shared<SoundClip>(name, 1, std::move(samples));
    clip->placeholder = true;
    return clip;
}

bool ParseText(std::shared_ptr<const SoundClip>& clip, std::string_view name, std::string& problem) {
    clip = name.empty() ? nullptr : App().sound->Load(std::string(name));
    if (!clip || !clip->IsPlaceholder())
        return true;
    problem = "there is no sound \"" + std::string(name) + "\"";
    return false;
}

std::string FormatText(const std::shared_ptr<const SoundClip>& clip) {
    return clip ? clip->Name() : "";
}

} // namespace orbrush
