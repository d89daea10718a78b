#include "game/level/backdrop/level_theme_manager.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/log.h"
#include "game/progress/global_data.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/ui/loaders/view_manager.h"
#include "game/ui/sound/bg_music_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LevelThemeManager> LEVEL_THEME_MANAGER("LevelThemeManager");
constexpr float GROUND_HEIGHT = 1600; // units; what a screen doesn't show of it is room to move
constexpr float PARALLAX = 24;        // units by which it moves for a unit of the world

std::vector<GameViewLoop> Views() {
    return ViewManager::HasInstance() ? ViewManager::Instance()->gameViewsLoop : std::vector<GameViewLoop>();
}
int ViewOfLevel(int level) {
    return ViewManager::HasInstance() ? ViewManager::Instance()->ViewOfLevel(level) : -1;
}
/// "christmas/" where the season has a dress for that place, else empty.
std::string SeasonOf(const std::string& place) {
    if (!SeasonalPackManager::HasInstance())
        return "";
    const std::string season = SeasonalPackManager::Instance()->GetFolder() + "/";
    return App().templates.Has("backdrops/" + season + place) ? season : "";
}

} // namespace

void LevelThemeManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("place", &LevelThemeManager::place).Required();
    m.Operation("Activate", &LevelThemeManager::Activate);
}

void LevelThemeManager::OnCreated() {
    Activate(ViewOfLevel(GlobalData::Level()));
}

void LevelThemeManager::Prepare(int level) {
    const std::vector<GameViewLoop> views = Views();
    const int view = ViewOfLevel(level);
    std::string place = view < 0 ? "" : views[size_t(view)].bgSprite;
    if (place.empty())
        place = DEFAULT_BG;
    for (const std::string& folder : {SeasonOf(place) + "backdrop/" + place, std::string("bubbles"),
                                      std::string("launcher"), std::string("level"), std::string("effects")})
        App().pictures->Preload(folder);
}

void LevelThemeManager::Activate(int index) {
    const std::vector<GameViewLoop> views = Views();
    if (index < 0 || views.empty()) {
        ZibLog::Error("Invalid index to activate: " + std::to_string(index));
        return Show(DEFAULT_BG);
    }
    GameViewLoop view = views[size_t(index) % views.size()];
    if (index == ViewOfLevel(GlobalData::Level()))
        view.bgMusic = ViewManager::Instance()->MusicOfLevel(GlobalData::Level());
    if (view.bgSprite.empty())
        ZibLog::Error("Top bg name is empty: " + std::to_string(index));
    if (view.bgMusic.empty())
        ZibLog::Error("Top bg clip name is empty: " + std::to_string(index));
    Show(view.bgSprite.empty() ? DEFAULT_BG : view.bgSprite);
    if (BgMusicManager::HasInstance()) // it plays this when the level's scene has been opened
        BgMusicManager::Instance()->gameMusic = ZibAssetBundleManager::Instance()->GetGameMusic(
            view.bgMusic.empty() ? DEFAULT_CLIP : view.bgMusic);
}

void LevelThemeManager::Show(const std::string& backdrop) {
    while (place->ChildCount() > 0) {
        Object& old = place->Child(0);
        old.SetParent(nullptr);
        old.Destroy();
    }
    App().templates.Make("backdrops/" + SeasonOf(backdrop) + backdrop, &*place);
}

void LevelThemeManager::OnLateStep() {
    const Ref<Camera> camera = Camera::Main();
    const Object* canvas = place->GetParent();
    if (!camera || !canvas)
        return;
    const float room = std::max((GROUND_HEIGHT - canvas->LocalRect().height) / 2, 0.0f);
    const Vec2 wanted{0, -std::round(std::min(camera->GetObject().Position().y * PARALLAX, room))};
    if (place->AnchoredPosition() != wanted)
        place->SetAnchoredPosition(wanted);
}

} // namespace orbrush
