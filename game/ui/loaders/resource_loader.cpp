#include "game/ui/loaders/resource_loader.h"

#include "engine/draw/pictures.h"
#include "engine/sound/sound_mixer.h"

namespace orbrush {

ObjectTemplate ResourceLoader::GetObj(const std::string& name) {
    return App().templates.Has(name) ? ObjectTemplate(name) : ObjectTemplate();
}

std::shared_ptr<const SoundClip> ResourceLoader::GetAudio(const std::string& name) {
    const std::shared_ptr<const SoundClip> track = App().sound->Find("music/" + name);
    return track ? track : App().sound->Find(name);
}

Picture ResourceLoader::GetSprite(const std::string& name) {
    return App().pictures->Has(name) ? App().pictures->Find(name) : Picture();
}

} // namespace orbrush
