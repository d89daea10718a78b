#include "game/core/asset_bundle_manager.h"

#include "engine/base/log.h"
#include "engine/draw/pictures.h"
#include "engine/sound/sound_mixer.h"
#include "game/core/crashlytics.h"

#include <filesystem>

namespace orbrush {
namespace {

bool HasTemplates(const std::string& bundle) {
    return std::filesystem::is_directory(App().options.resources + "/templates/" + bundle);
}

ObjectTemplate Find(const std::string& name, const std::string& bundle) {
    const std::string path = bundle + "/" + name;
    return App().templates.Has(path) ? ObjectTemplate(path) : ObjectTemplate();
}

} // namespace

bool ParseText(ObjectTemplate& found, std::string_view path, std::string& problem) {
    found = ObjectTemplate(std::string(path));
    if (path.empty() || App().templates.Has(std::string(path)))
        return true;
    problem = "there is no template \"" + std::string(path) + "\"";
    return false;
}
std::string FormatText(const ObjectTemplate& found) {
    return found.Path();
}

ObjectTemplate ZibAssetBundleManager::Get(const char* getter, Name name, Name bundle) const {
    ZibFirebaseCrashlytics::SendLog(std::string("ZibAssetBundleManager. ") + getter + ": " + name);
    ZibFirebaseCrashlytics::LastUIPopup(name);
    if (!HasTemplates(bundle))
        LogError("Failed to load AssetBundle:" + bundle);
    return Find(name, bundle);
}

bool ZibAssetBundleManager::Open(Name bundle) {
    if (bundle != openBundle && (HasTemplates(bundle) || !App().pictures->Folder(bundle).empty()))
        openBundle = bundle;
    if (openBundle.empty())
        LogError("Failed to load AssetBundle:" + bundle);
    return !openBundle.empty();
}

ObjectTemplate ZibAssetBundleManager::GetPrefab(Name name, Name bundle) {
    return Open(bundle) ? Find(name, openBundle) : ObjectTemplate();
}

Picture ZibAssetBundleManager::GetSprite(Name name, Name bundle) {
    const bool isThere = Open(bundle) && App().pictures->Has(openBundle + "/" + name);
    return isThere ? App().pictures->Find(openBundle + "/" + name) : Picture();
}

std::shared_ptr<const SoundClip> ZibAssetBundleManager::GetGameMusic(Name name) const {
    return App().sound->Load("music/" + name);
}

} // namespace orbrush
