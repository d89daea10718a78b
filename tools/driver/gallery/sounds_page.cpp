#include "tools/driver/gallery/sounds_page.h"

#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/sound/bg_music_manager.h"

namespace orbrush {
namespace {

const ComponentName<SoundsPage> SOUNDS_PAGE("SoundsPage");

using Clip = BaseManager::Clip;

template <class Record>
void ForEachClip(const Record& record, const std::function<void(const std::string&, const Clip&)>& use) {
    for (const Member& member : RecordOf<Record>().members)
        if (member.type == &TypeOf<Clip>())
            use(member.name, *static_cast<const Clip*>(member.In(&record)));
        else
            for (const Clip& clip : *static_cast<const std::vector<Clip>*>(member.In(&record)))
                use(member.name, clip);
}

} // namespace

void SoundsPage::Describe(Members& m) {
    Component::Describe(m);
    m.Add("sample", &SoundsPage::sample).Required();
    m.Operation("PlayGroup", &SoundsPage::PlayGroup);
    m.Operation("PlayMusic", &SoundsPage::PlayMusic);
}

void SoundsPage::OnStarted() {
    const auto addButton = [this](const std::string& name, const Clip& clip) {
        Object& button = *sample->Copy(sample->GetParent());
        button.GetBelow<Text>(true)->SetText(name);
        button.SetActive(true);
        button.Get<Button>()->click.Add(
            this, std::function<void()>([clip] { BaseManager::Instance()->CreatePlayAudioObject(clip); }));
    };
    const BaseManager& sounds = *BaseManager::Instance();
    ForEachClip(sounds.sfxUI, addButton);
    ForEachClip(sounds.sfxBoosts, addButton);
    ForEachClip(sounds.ingameEffect, addButton);
    ForEachClip(sounds.sfxReward, addButton);
    ForEachClip(sounds.sfxDiceRoll, addButton);
}

void SoundsPage::PlayGroup() {
    for (int i = 0; i < 10; ++i)
        Delay(float(i) * 0.07f, [i] { BaseManager::Instance()->PlayBubbleBurst(i); });
}

void SoundsPage::PlayMusic(int scene) {
    BgMusicManager& music = *BgMusicManager::Instance();
    if (scene == 0)
        music.PlayWinClip();
    else if (scene == 3)
        music.PlayMenuClip();
    else if (scene == 4)
        music.PlayMapClip();
    else
        music.PlayGameClip();
}

} // namespace orbrush
