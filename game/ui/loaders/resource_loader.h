#pragma once

#include "engine/draw/picture.h"
#include "engine/sound/sound_clip.h"
#include "game/core/asset_bundle_manager.h"

#include <memory>
#include <string>

namespace orbrush {

/// Things by their path in the resources; nothing, without a word, where there is none. The engine opens them
/// without a wait and keeps what is in use.
class ResourceLoader {
public:
    static ObjectTemplate GetObj(const std::string& name);                     // "Players/PlrCharacter_1"
    static std::shared_ptr<const SoundClip> GetAudio(const std::string& name); // a track or "effects/..."
    static Picture GetSprite(const std::string& name);
    static Picture GetTexture(const std::string& name) { return GetSprite(name); }
};

} // namespace orbrush
