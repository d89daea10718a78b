#include "game/ui/sound/audio_on_enable.h"

#include "engine/object/component_type.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {

static const ComponentName<AudioOnEnable> AUDIO_ON_ENABLE("AudioOnEnable");

void AudioOnEnable::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, AudioOnEnable, AudioClip, Volume);
}

void AudioOnEnable::OnEnabled() {
    BaseManager::Instance()->CreatePlayAudioObject(AudioClip, Volume);
}

} // namespace orbrush
