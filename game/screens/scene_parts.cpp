#include "game/screens/scene_parts.h"

#include "engine/draw/image.h"
#include "game/core/asset_bundle_manager.h"
#include "game/services/seasonal_pack_manager.h"

namespace orbrush {
namespace {
const ComponentName<LoadFromAssetBundle> LOAD_FROM_ASSET_BUNDLE("LoadFromAssetBundle");
} // namespace

void LoadFromAssetBundle::Describe(Members& m) {
    Component::Describe(m);
    m.Add("fileName", &LoadFromAssetBundle::fileName);
}

void LoadFromAssetBundle::OnStarted() {
    const std::string season = SeasonalPackManager::Instance()->GetFolder();
    if (const Picture picture = ZibAssetBundleManager::Instance()->GetSprite(fileName, season))
        GetObject().Get<Image>()->sprite = picture;
}

} // namespace orbrush
