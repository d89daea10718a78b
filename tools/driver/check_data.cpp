#include "tools/driver/check_data.h"

#include "engine/base/log.h"
#include "game/board/level_check.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"
#include "game/services/constants.h"
#include "game/start/start_game.h"
#include "game/text/localization.h"
#include "game/text/profanity_filter.h"
#include "game/tools/check_resources.h"
#include "tools/driver/game_session.h"

#include <algorithm>
#include <cstdio>
#include <set>

namespace orbrush {

namespace {

/// All faults of the levels, but of a file that can't be read the log tells already.
std::vector<std::string> CheckLevels(const std::string& resources) {
    const LevelFiles files(resources);
    LevelConfigFileData table = files.ReadTable();
    std::vector<std::string> faults = table.faults;
    PointRules points;
    files.ReadPointRules(points, &faults);
    for (int level = 1; level <= GlobalData::MAX_SUPPORTED_LEVELS; ++level) {
        auto row = table.Data.find(level);
        if (row == table.Data.end()) {
            faults.push_back(files.TablePath() + ": level " + std::to_string(level) + " is missing");
        } else if (level > GlobalData::MAX_GRID_LEVEL) {
            if (const int played = row->second.StarOneScore;
                played < 1 || played > GlobalData::MAX_GRID_LEVEL)
                faults.push_back(files.TablePath() + ": level " + std::to_string(level) + " plays level " +
                                 std::to_string(played) + ", which has no grid");
        } else if (MapData grid; files.ReadGrid(level, grid, &faults)) {
            for (const std::string& fault : CheckLevel(grid, row->second))
                faults.push_back(files.GridPath(level) + ": " + fault);
        }
    }
    return faults;
}

void StartGameAndLevel(const ApplicationOptions& options) {
    GameSession game(options);
    try {
        for (int step = 0; step < 600 && !HasStarted(App()); ++step)
            game.Step();
        GlobalData::SetCurrentLevel(1);
        App().scenes.Load(Constants::Levels::GAME);
        game.Run(1);
    } catch (const std::exception& problem) {
        LogError(problem.what());
    }
}

} // namespace

bool CheckData(const ApplicationOptions& options) {
    std::vector<std::string> problems; // as they are found: what follows from another comes after it
    std::set<std::string> known;
    const auto note = [&](const std::string& problem) {
        if (known.insert(problem).second)
            problems.push_back(problem);
    };
    bool hasReadTemplates = false;
    SetLogToTerminal(LogLevel::Error, false);
    const int listener = AddLogListener([&](LogLevel level, const std::string& text, const std::string&) {
        // A game tells a template's mistake at the line that uses the template, since it has read no other.
        const bool isKnown =
            hasReadTemplates && (text.starts_with("templates/") || text.starts_with("scenes/"));
        if (level != LogLevel::Info && !isKnown)
            note(text);
    });
    {
        Application application(options);
        for (const auto& found : {CheckResources(), CheckLevels(options.resources)})
            std::ranges::for_each(found, note);
        Localization::Instance();
        ProfanityFilter::Instance();
    }
    hasReadTemplates = true;
    StartGameAndLevel(options); // settings and catalogues tell their faults when they are read
    RemoveLogListener(listener);
    for (const std::string& problem : problems)
        std::printf("%s\n", problem.c_str());
    return problems.empty();
}

} // namespace orbrush
