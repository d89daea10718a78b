#pragma once

#include "engine/motion/tween.h"
#include "game/core/log.h"
#include "game/ui/loaders/resource_loader.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"

namespace orbrush {

/// More of BgMusicManager and BaseManager.
struct SpareMusic {
    using Clip = BgMusicManager::Clip;

    /// A level's own.
    static void PlayGameClip(const Clip& clip) {
        clip ? Play(clip) : ZibLog::Error("Asking me to play null game clip");
    }
    /// The sound of a pop-up that opens later.
    static void PlaneOpenD(float delay) {
        Tween(BaseManager::Instance()).After(delay, [] { BaseManager::Instance()->PlaneOpen(); });
    }
    static void PlayChristmasClip() { Play(ResourceLoader::GetAudio("Xmas")); }
    static void PlayBonusWorldClip() { Play(ResourceLoader::GetAudio("bonusLevel")); }

private:
    static void Play(const Clip& clip) {
        BgMusicManager::Instance()->Play(clip, 0.5f, BgMusicManager::FADE_TIME);
    }
};

} // namespace orbrush
