#include "game/ui/sound/base_manager.h"

#include "engine/sound/sound_mixer.h"
#include "game/core/log.h"
#include "game/core/store/setting.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<BaseManager> BASE_MANAGER("BaseManager");

constexpr int FIRST_SOURCES = 25;
constexpr int SCALE[] = {0, 2, 4, 7, 9}; // C D E G A, which suits all of the music
constexpr int HIGHEST_STEP = 10;         // two octaves up
constexpr int HIGHEST_POP = 9;           // one more, and a long row pierces the ear

/// Every member is a file of that name.
template <class Record> void LoadClips(Record& record, const std::string& folder) {
    SoundMixer& sound = *App().sound;
    for (const Member& member : RecordOf<Record>().members) {
        const std::string name = "effects/" + folder + "/" + member.name;
        if (member.type == &TypeOf<BaseManager::Clip>()) {
            *static_cast<BaseManager::Clip*>(member.In(&record)) = sound.Load(name);
        } else {
            auto& clips = *static_cast<std::vector<BaseManager::Clip>*>(member.In(&record));
            while (BaseManager::Clip clip = sound.Find(name + std::to_string(clips.size() + 1)))
                clips.push_back(clip);
        }
    }
}

} // namespace

void BaseManager::SFXUI::Describe(Members& m) {
    m.Add("button", &SFXUI::button);
    m.Add("spinWheel", &SFXUI::spinWheel);
    m.Add("continuePopUp", &SFXUI::continuePopUp);
    m.Add("open", &SFXUI::open);
    m.Add("close", &SFXUI::close);
    m.Add("crossPromoEffect", &SFXUI::crossPromoEffect);
    m.Add("coinPurchased", &SFXUI::coinPurchased);
    m.Add("coinSalePopUp", &SFXUI::coinSalePopUp);
    m.Add("transition", &SFXUI::transition);
    m.Add("locked", &SFXUI::locked);
    m.Add("camera", &SFXUI::camera);
}

void BaseManager::SFXPBoosts::Describe(Members& m) {
    m.Add("bomb", &SFXPBoosts::bomb);
    m.Add("magic", &SFXPBoosts::magic);
    m.Add("thunder", &SFXPBoosts::thunder);
    m.Add("fireball", &SFXPBoosts::fireball);
    m.Add("snake", &SFXPBoosts::snake);
    m.Add("bombPop", &SFXPBoosts::bombPop);
    m.Add("magicPop", &SFXPBoosts::magicPop);
    m.Add("thunderPop", &SFXPBoosts::thunderPop);
    m.Add("prelevelActivation", &SFXPBoosts::prelevelActivation);
    m.Add("levelUpActive", &SFXPBoosts::levelUpActive);
    m.Add("boostActivate", &SFXPBoosts::boostActivate);
}

void BaseManager::SFXInGameEffect::Describe(Members& m) {
    m.Add("swap", &SFXInGameEffect::swap);
    m.Add("bubblethrow", &SFXInGameEffect::bubblethrow);
    m.Add("bubbleBurst", &SFXInGameEffect::bubbleBurst);
    m.Add("blackHole", &SFXInGameEffect::blackHole);
    m.Add("bumperBubble", &SFXInGameEffect::bumperBubble);
    m.Add("victory", &SFXInGameEffect::victory);
    m.Add("winClip", &SFXInGameEffect::winClip);
    m.Add("loseClip", &SFXInGameEffect::loseClip);
    m.Add("plusOneBubbleSound", &SFXInGameEffect::plusOneBubbleSound);
    m.Add("minusBubbleSound", &SFXInGameEffect::minusBubbleSound);
    m.Add("chainBubble", &SFXInGameEffect::chainBubble);
    m.Add("scoreCounts", &SFXInGameEffect::scoreCounts);
    m.Add("starLands", &SFXInGameEffect::starLands);
    m.Add("starReached", &SFXInGameEffect::starReached);
}

void BaseManager::SFXReward::Describe(Members& m) {
    m.Add("boostAdded", &SFXReward::boostAdded);
    m.Add("coinAdded", &SFXReward::coinAdded);
    m.Add("fullLife", &SFXReward::fullLife);
}

void BaseManager::SFXMap::Describe(Members& m) {
    m.Add("step", &SFXMap::step);
    m.Add("arrival", &SFXMap::arrival);
}

void BaseManager::SFX_DiceRoll::Describe(Members& m) {
    m.Add("diceRoll", &SFX_DiceRoll::diceRoll);
}

void BaseManager::Init() {
    if (!IsMe())
        return;
    LoadClips(sfxUI, "sfxUI");
    LoadClips(sfxBoosts, "sfxBoosts");
    LoadClips(ingameEffect, "ingameEffect");
    LoadClips(sfxReward, "sfxReward");
    LoadClips(sfxMap, "sfxMap");
    LoadClips(sfxDiceRoll, "sfxDiceRoll");

    mySource = &GetObject().AddChild("Source").Add<ZibAudioSource>();
    mySource->binding = ZibAudioSource::SettingBinding::SOUND;
    for (int i = 0; i < FIRST_SOURCES; ++i)
        NewSource();
}

ZibAudioSource& BaseManager::NewSource() {
    audioSources.push_back(mySource->GetObject().Copy(&GetObject())->Get<ZibAudioSource>());
    return *audioSources.back();
}

ZibAudioSource& BaseManager::GetSource() {
    for (const Ref<ZibAudioSource>& source : audioSources)
        if (!source->IsPlaying())
            return *source;
    return NewSource();
}

bool BaseManager::CanPlaySound() const {
    return mySource && ZibSetting::HasUserSetting() && ZibSetting::Instance()->userSetting.soundOn;
}

void BaseManager::PlayPooled(const Clip& clip, float vol, bool loop, float pitch) {
    if (!CanPlaySound())
        return;
    if (!clip)
        return ZibLog::Error("Clip is null");
    ZibAudioSource& source = GetSource();
    source.SetPitch(pitch);
    source.Play(clip, vol, loop);
}

void BaseManager::PlayOneShot(const Clip& clip, float vol) {
    if (CanPlaySound())
        mySource->PlayOneShot(clip, vol);
}

void BaseManager::PlayHigher(const Clip& clip, int steps, float vol) {
    const int step = std::clamp(steps, 0, HIGHEST_STEP), tones = int(std::size(SCALE));
    const int semitones = step / tones * 12 + SCALE[step % tones];
    PlayPooled(clip, vol, false, std::pow(2.0f, float(semitones) / 12));
}

void BaseManager::PlayBubbleBurst(int placeInGroup, float vol) {
    constexpr int TURN = 4; // steps down from there, and up again
    const int beyond = std::max(placeInGroup - HIGHEST_POP, 0) % (2 * TURN);
    const int down = TURN - std::abs(beyond - TURN);
    PlayHigher(ingameEffect.bubbleBurst, std::min(placeInGroup, HIGHEST_POP) - down, vol);
}

void BaseManager::PlayForStar(const Clip& clip, size_t star) {
    constexpr int CHORD[] = {0, 2, 3};
    PlayHigher(clip, CHORD[std::min(star, std::size(CHORD) - 1)]);
}

void BaseManager::PlayVaried(const Clip& clip, float vol) {
    constexpr float PITCHES[] = {1, 0.972f, 1.029f, 0.986f, 1.014f, 0.96f, 1.04f}; // less than a semitone
    PlayPooled(clip, vol, false, PITCHES[variation++ % std::size(PITCHES)]);
}

void BaseManager::PlayVictory() {
    if (!ingameEffect.victory.empty())
        PlayOneShot(ingameEffect.victory[size_t(App().random.Range(0, int(ingameEffect.victory.size())))], 1);
}

} // namespace orbrush
