#pragma once

#include "engine/sound/sound_clip.h"

#include <vector>

namespace orbrush {

class SoundMixer;
class SoundPlayback;
struct SoundArrivals;

/// A place from which sounds are played: one clip that can be started and looped, and any number of one-shots
/// over it. Whatever it plays stops when it is destroyed. It may outlive its mixer; it is silent
/// then.
class SoundVoice {
public:
    explicit SoundVoice(SoundMixer& mixer);
    ~SoundVoice();
    SoundVoice(SoundVoice&&) = default;
    SoundVoice& operator=(SoundVoice&&) = delete;

    /// Stops what was playing. Null is "no clip".
    void SetClip(std::shared_ptr<const SoundClip> clip);
    const std::shared_ptr<const SoundClip>& Clip() const { return clip; }

    void SetVolume(float volume);
    float Volume() const { return volume; }
    /// A pitch of 2 is an octave up and twice as fast.
    void SetPitch(float pitch);
    float Pitch() const { return pitch; }
    void SetLoop(bool loop);
    bool Loop() const { return loop; }

    /// Plays the clip from its beginning.
    void Play();
    /// From so many seconds behind the clip's beginning.
    void PlayFrom(double seconds);
    /// Stops the one-shots too.
    void Stop();
    /// True while the clip sounds, whatever the one-shots do.
    bool IsPlaying() const;
    /// Seconds since the beginning of the clip; 0 when it is stopped.
    double Time() const;

    /// Plays a clip once over everything else, at the voice's own volume times `scale`.
    void PlayOneShot(std::shared_ptr<const SoundClip> clip, float scale = 1);

private:
    struct OneShot {
        std::shared_ptr<SoundPlayback> playback;
        float scale;
    };

    std::shared_ptr<SoundPlayback> Start(std::shared_ptr<const SoundClip> clip, float volume, bool loop,
                                         double from = 0);
    void ApplySettings();

    std::weak_ptr<SoundArrivals> arrivals;
    std::shared_ptr<const SoundClip> clip;
    std::shared_ptr<SoundPlayback> current;
    std::vector<OneShot> oneShots;
    float volume = 1;
    float pitch = 1;
    bool loop = false;
};

} // namespace orbrush
