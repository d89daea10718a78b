#pragma once

#include "game/core/log.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/sound/bg_music_manager.h"

namespace orbrush {

/// More of BgMusicManager.
struct SpareMusic {
    using Clip = BgMusicManager::Clip;

    /// A level's own.
    static void PlayGameClip(const Clip& clip) {
        clip ? Play(clip) : ZibLog::Error("Asking me to play null game clip");
    }
    static void PlayChristmasClip() { Play(ResourceLoader::GetAudio("Xmas")); }
    static void PlayBonusWorldClip() { Play(ResourceLoader::GetAudio("bonusLevel")); }

private:
    static void Play(const Clip& clip) {
        BgMusicManager::Instance()->Play(clip, 0.5f, BgMusicManager::FADE_TIME);
    }
};

} // namespace orbrush
