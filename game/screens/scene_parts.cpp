#include "game/screens/scene_parts.h"

#include "engine/draw/image.h"
#include "game/core/asset_bundle_manager.h"
#include "game/services/seasonal_pack_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LoadFromAssetBundle> LOAD_FROM_ASSET_BUNDLE("LoadFromAssetBundle");
} // namespace

void LoadFromAssetBundle::Describe(Members& m) {
    Component::Describe(m);
    m.Add("fileName", &LoadFromAssetBundle::fileName);
}

void LoadFromAssetBundle::OnStarted() {
    std::string season = TypeOf<ThemeCode>().Format(&SeasonalPackManager::Instance()->season);
    std::ranges::transform(season, season.begin(),
                           [](unsigned char letter) { return char(std::tolower(letter)); });
    if (const Picture picture = ZibAssetBundleManager::Instance()->GetSprite(fileName, season))
        GetObject().Get<Image>()->sprite = picture;
}

} // namespace orbrush
