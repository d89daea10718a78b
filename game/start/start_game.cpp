#include "game/start/start_game.h"

#include "engine/base/text.h"
#include "engine/json/json.h"
#include "game/services/constants.h"
#include "game/start/loader.h"
#include "game/text/localization.h"
#include "game/ui/popup/zib_loading.h"

namespace orbrush {
namespace {

/// What no map or level can be shown without. Where others are damaged, the game goes on without them.
constexpr const char* NEEDED_SETTINGS[] = {"sprites",    "bubbles",   "skeletons",
                                           "game_views", "map_lands", "unlocks"};

void CheckSettings(const std::string& folder) {
    for (const char* name : NEEDED_SETTINGS) {
        const std::string file = std::string("settings/") + name + ".json";
        try {
            Json::Parse(ReadFile(folder + "/" + file).value_or(""));
        } catch (const std::exception& error) {
            throw std::runtime_error("The game's files are damaged: " + file + ": " + error.what());
        }
    }
}

} // namespace

void StartGame(Application& application) {
    using namespace Constants::Levels;
    constexpr int NEEDED[] = {PRELOADER, UILOADER, UILOADERPOPUP, MENU,
                              MAP,       GAME,     MAP_WORLD,     MAP_WORLD + 1}; // else one waits for ever
    for (const int scene : NEEDED)
        if (application.templates.SceneName(scene).empty())
            throw std::runtime_error("The game's files are damaged: scene " + std::to_string(scene) +
                                     " is missing.");
    CheckSettings(application.options.resources);
    Localization::ReadAhead();
    application.scenes.Load(Constants::Levels::PRELOADER);
}

bool HasStarted(const Application& application) {
    return application.world.Find<ZibLoading>() && !application.world.Find<Loader>();
}

void StartToHome(Application& application) {
    constexpr int LONGEST = 600; // steps
    StartGame(application);
    for (int step = 0; step < LONGEST && !HasStarted(application); ++step)
        application.Step();
    if (!HasStarted(application))
        throw std::runtime_error("the home screen did not open");
}

} // namespace orbrush
