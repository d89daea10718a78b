#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// Frames a second of the mixer; clips may have another rate.
constexpr int SOUND_RATE = 44100;

/// A finished sound: 16-bit samples, one or two interleaved channels. A file is mapped, not read: a long
/// track costs no memory of its own and starts at once.
class SoundClip {
public:
    /// Throws std::runtime_error that names the file when it is not a sound that we can play.
    static std::shared_ptr<const SoundClip> Open(const std::string& name, const std::filesystem::path& file);
    /// A short soft blip that stands in for a sound that is missing.
    static std::shared_ptr<const SoundClip> Placeholder(const std::string& name);
    SoundClip(const std::string& name, int channels, std::vector<int16_t> samples);

    const std::string& Name() const { return name; }
    bool IsPlaceholder() const { return placeholder; }
    int Channels() const { return channels; }
    int Rate() const { return rate; }
    int64_t Frames() const { return frames; }
    double Seconds() const { return double(frames) / rate; }
    const int16_t* Samples() const { return samples; }

private:
    SoundClip() = default;

    std::string name;
    bool placeholder = false;
    int channels = 1;
    int rate = SOUND_RATE;
    int64_t frames = 0;
    const int16_t* samples = nullptr;
    std::shared_ptr<const void> memory;
};

/// In templates a clip is its name: clip="effects/sfxUI/button".
bool ParseText(std::shared_ptr<const SoundClip>& clip, std::string_view name, std::string& problem);
std::string FormatText(const std::shared_ptr<const SoundClip>& clip);

} // namespace orbrush
