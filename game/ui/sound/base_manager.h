#pragma once

#include "game/core/audio_source.h"
#include "game/core/singleton.h"

#include <memory>
#include <vector>

namespace orbrush {

/// All sound effects: BaseManager::Instance()->CreatePlayAudioObject(sounds->sfxUI.button, 0.3f). The clip
/// sfxUI.button is the file effects/sfxUI/button of the sounds, and so on.
class BaseManager : public ZibSingletonSafe<BaseManager> {
public:
    using Clip = std::shared_ptr<const SoundClip>;
    struct SFXUI {
        Clip button, spinWheel, continuePopUp, open, close, crossPromoEffect, coinPurchased, coinSalePopUp,
            transition, locked, camera;
        static void Describe(Members& members);
    };
    struct SFXPBoosts {
        Clip bomb, magic, thunder, fireball, snake, bombPop, magicPop, thunderPop, prelevelActivation,
            levelUpActive, boostActivate;
        static void Describe(Members& members);
    };
    struct SFXInGameEffect {
        Clip swap, bubblethrow, bubbleBurst, blackHole, bumperBubble;
        std::vector<Clip> victory; // victory1, victory2 ...
        Clip winClip, loseClip, plusOneBubbleSound, minusBubbleSound, chainBubble, scoreCounts, starLands,
            starReached;
        static void Describe(Members& members);
    };
    struct SFXReward {
        Clip boostAdded, coinAdded, fullLife;
        static void Describe(Members& members);
    };
    struct SFXMap {
        Clip step, arrival; // of the player's pin
        static void Describe(Members& members);
    };
    struct SFX_DiceRoll {
        Clip diceRoll;
        static void Describe(Members& members);
    };

    SFXUI sfxUI;
    SFXPBoosts sfxBoosts;
    SFXInGameEffect ingameEffect;
    SFXReward sfxReward;
    SFXMap sfxMap;
    SFX_DiceRoll sfxDiceRoll;

    static Ref<BaseManager> GetInstance() { return Instance(); }
    bool CanPlaySound() const;

    /// Plays a clip on a source of its own, so that it can loop.
    void CreatePlayAudioObject(const Clip& clip, float vol = 1, bool loop = false) {
        PlayPooled(clip, vol, loop, 1);
    }
    /// Plays a short effect; all of them share one source.
    void PlayOneShot(const Clip& clip, float vol);
    /// So many steps higher on the scale of the music, by two octaves at most.
    void PlayHigher(const Clip& clip, int steps, float vol = 1);
    /// Of a group that pops, each bubble sounds a step higher than the one before; the first is 0. A long row
    /// goes up and down in the highest octave.
    void PlayBubbleBurst(int placeInGroup, float vol = 1);
    /// A level's three stars, from 0, sound a chord.
    void PlayForStar(const Clip& clip, size_t star);
    /// One of the cheers.
    void PlayVictory();
    /// For what is heard with every shot: each time a little higher or lower, as things in the world are.
    void PlayVaried(const Clip& clip, float vol);

    // Pop-ups that come and go.
    void PlaneOpen() { PlayOneShot(sfxUI.open, 0.9f); }
    void PlaneClose() { PlayOneShot(sfxUI.close, 1); }

    void Init() override;
    size_t SourceCount() const { return audioSources.size(); }

private:
    void PlayPooled(const Clip& clip, float vol, bool loop, float pitch);
    ZibAudioSource& GetSource();
    ZibAudioSource& NewSource();

    Ref<ZibAudioSource> mySource;
    std::vector<Ref<ZibAudioSource>> audioSources; // grows when all are busy
    size_t variation = 0;
};

} // namespace orbrush
