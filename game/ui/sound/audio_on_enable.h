#pragma once

#include "engine/object/component.h"
#include "game/core/audio_source.h"

namespace orbrush {

/// A sound that is heard whenever its object is shown.
class AudioOnEnable : public Component {
public:
    std::shared_ptr<const SoundClip> AudioClip;
    float Volume = 1;
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
