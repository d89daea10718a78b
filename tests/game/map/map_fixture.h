#pragma once

#include "engine/draw/camera.h"
#include "engine/store/obscured_store.h"
#include "game/core/update_manager.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/progress/global_data.h"
#include "game/services/reports/local_analytics.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/touch/touch_input.h"
#include "game/ui/touch/touch_scroller.h"
#include "tests/support/game_fixture.h"

namespace orbrush {

/// The real map, opened for a player who has come that far.
class MapTest : public GameTest {
protected:
    using Map = LevelSelectController;

    MapTest() { Prepare(); }
    void Prepare() {
        ZibUpdateManager::Instance();
        ZibTouchInputDevice::Instance();
        TextStrings::Instance();
        LocalAnalytics::Instance(); // counts the time that is played
        GlobalData::LoadLevelData();
        for (const char* part : {"Loaders", "PopupCanvas", "ZibDialog", "ZibToast"})
            app->templates.Make("start/" + std::string(part));
    }

    /// Starts anew on the real resources, but for what the folder has in their scenes' place.
    void UseOtherScenes(const TemporaryFolder& folder, const std::string& without = "") {
        namespace files = std::filesystem;
        const files::path real = resources;
        files::create_directory(folder / "scenes");
        for (auto& entry : files::directory_iterator(real))
            if (entry.path().filename() != "scenes")
                files::create_symlink(entry.path(), folder / entry.path().filename());
        for (auto& entry : files::directory_iterator(real / "scenes"))
            if (entry.path().filename() != without)
                files::create_symlink(entry.path(), folder / "scenes" / entry.path().filename());
        resources = folder.Path();
        Restart();
        Prepare();
    }

    void Reach(int level) { app->obscuredStore->SetInt("MaxUnlockedLevel", level); }
    void OpenMap(double seconds = 1) {
        app->scenes.Load("Map");
        StepSeconds(seconds);
    }
    /// As a won level does it, which was the highest one.
    void Win(int level) {
        Reach(level + 1);
        Map::NewestLevelWon(level);
        Map::ShowPlayDialog(level + 1);
    }

    Ref<Map> Controller() { return Map::Instance(); }
    Ref<MapWorldManager> Worlds() { return MapWorldManager::Instance(); }
    Ref<SelectLevel> ButtonOf(int level) { return Worlds()->GetLevelButton(level); }
    Vec2 IconPlace() { return Controller()->MapIcon()->Position().XY(); }
    Vec2 PlaceOf(int level) { return ButtonOf(level)->GetObject().Position().XY(); }
    float DistanceToIcon(int level) { return (IconPlace() - PlaceOf(level)).Length(); }
    bool IsPopUpOpen() { return bool(Controller()->preLevelPopup->GetObject().IsActiveInTree()); }
    float CameraHeight() { return Controller()->Height(); }

    void Swipe(float fromY, float toY, int steps = 10) {
        app->input.TouchDown(0, {360, fromY});
        Step();
        for (int i = 1; i <= steps; ++i) {
            app->input.TouchMove(0, {360, Lerp(fromY, toY, float(i) / float(steps))});
            Step();
        }
        app->input.TouchUp(0, {360, toY});
        Step();
    }
};

} // namespace orbrush
