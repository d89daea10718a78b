#include "tools/driver/listener.h"

#include "engine/app/application.h"
#include "engine/base/project_folder.h"
#include "engine/sound/sound_mixer.h"
#include "engine/sound/sound_playback.h"
#include "tools/sound/loudness.h"
#include "tools/sound/tune.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace orbrush {
namespace {

constexpr double DEEPEST = 3; // decibels by which the limiter may press the mix down
constexpr size_t LONGEST = size_t(600) * SOUND_RATE;

double Decibels(double gain) {
    return 20 * std::log10(std::max(gain, 1e-6));
}

/// Wood and bubbles have a pitch as well, but nobody hears it as a note.
bool SingsNotes(const synth::Patch& patch) {
    constexpr double SHORTEST = 0.17, LONGEST_SLIDE = 0.06;
    const synth::Layer& layer = patch.layers.front();
    return layer.source != synth::Source::Noise && layer.hertz == 0 && layer.rise == 0 &&
           layer.glideSeconds <= LONGEST_SLIDE && (layer.decay >= SHORTEST || layer.sustain > 0);
}

} // namespace

void Listener::Step() {
    SoundMixer& mixer = *App().sound;
    mixer.SetListenedTo(true);
    const std::vector<float>& stereo = mixer.Heard();
    for (size_t i = 0; i + 1 < stereo.size() && heard.size() < LONGEST; i += 2)
        heard.push_back({stereo[i], stereo[i + 1]});

    const std::vector<std::shared_ptr<SoundPlayback>> started = Started();
    for (const auto& playback : started)
        if (playback->clip->Name().starts_with("music/"))
            music = playback->clip->Name();
        else
            LookForForeignNotes(*playback);
    LookForEqualSounds(started);
    if (mixer.LimiterGain() < lowestGain) {
        lowestGain = mixer.LimiterGain();
        atLowestGain.clear();
        for (const auto& playback : mixer.Playing())
            if (playback->volume > 0 && playback->Seconds() < 0.2)
                atLowestGain += " " + playback->clip->Name();
    }
}

std::vector<std::shared_ptr<SoundPlayback>> Listener::Started() {
    std::vector<std::shared_ptr<SoundPlayback>> started;
    std::set<std::shared_ptr<SoundPlayback>> playing;
    for (const auto& playback : App().sound->Playing()) {
        playing.insert(playback);
        if (!known.contains(playback) && playback->volume > 0)
            started.push_back(playback);
    }
    known = std::move(playing);
    sounds += int(started.size());
    return started;
}

/// Together they must not be louder than one alone can be.
void Listener::LookForEqualSounds(const std::vector<std::shared_ptr<SoundPlayback>>& started) {
    std::map<std::pair<const SoundClip*, float>, float> volumes;
    for (const auto& playback : started)
        volumes[{playback->clip.get(), playback->pitch}] += playback->volume;
    for (const auto& [sound, volume] : volumes)
        equalSounds += volume > 1.01f;
}

void Listener::LookForForeignNotes(const SoundPlayback& effect) {
    const synth::Piece *piece = PieceOf(effect.clip->Name()), *tune = PieceOf(music);
    if (!piece || !tune)
        return;
    const int key = synth::KeyOf(*tune);
    for (const synth::Track& track : piece->tracks)
        for (const synth::Event& event : track.events)
            if (track.pitched && SingsNotes(*track.patch)) {
                const int pitch = int(std::lround(event.note.pitch + 12 * std::log2(effect.pitch)));
                ++notes;
                if (!synth::IsInKey(pitch, key))
                    ++foreignNotes[synth::NoteName(pitch) + " of " + effect.clip->Name() + " over " + music];
            }
}

const synth::Piece* Listener::PieceOf(const std::string& clip) {
    const auto [found, isNew] = pieces.try_emplace(clip);
    if (isNew && !clip.empty()) {
        const std::string folder = ProjectFolder() + "/resources/sounds/", file = folder + clip;
        static synth::PatchFolder patches(folder + "patches");
        if (std::filesystem::exists(file + ".score"))
            found->second = std::make_unique<synth::Piece>(
                synth::ParseScore(synth::ReadText(file + ".score"), file, patches));
        else if (std::filesystem::exists(file + ".sound"))
            found->second = std::make_unique<synth::Piece>(
                synth::ParseEffect(synth::ReadText(file + ".sound"), file, patches));
    }
    return found->second.get();
}

bool Listener::Report() {
    int foreign = 0;
    for (const auto& [note, count] : foreignNotes)
        foreign += count;
    std::printf("heard %d sounds in %.0f s\n", sounds, double(heard.size()) / SOUND_RATE);
    std::printf("loudest moment: %.1f LUFS\n", synth::LoudestMoment(heard));
    std::printf("the limiter goes down by %.1f dB%s%s\n", std::abs(Decibels(lowestGain)),
                atLowestGain.empty() ? "" : ", at", atLowestGain.c_str());
    std::printf("equal sounds at once: %d\n", equalSounds);
    std::printf("notes outside the music's key: %d of %d\n", foreign, notes);
    for (const auto& [note, count] : foreignNotes)
        std::printf("  %d x %s\n", count, note.c_str());
    return sounds > 0 && -Decibels(lowestGain) <= DEEPEST && equalSounds == 0 && foreign == 0;
}

} // namespace orbrush
