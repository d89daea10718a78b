#include "tools/driver/check_data.h"

#include "engine/base/log.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/skeleton/figures.h"
#include "game/text/localization.h"

#include <cstdio>
#include <set>

namespace orbrush {

bool CheckData(const ApplicationOptions& options) {
    std::set<std::string> problems;
    SetLogToTerminal(LogLevel::Error, false);
    const int listener = AddLogListener([&](LogLevel level, const std::string& text, const std::string&) {
        if (level != LogLevel::Info)
            problems.insert(text);
    });
    {
        Application application(options);
        for (const auto& found : {application.templates.CheckAll(), application.Service<Figures>().CheckAll(),
                                  application.Service<AnimatorFiles>().CheckAll()})
            problems.insert(found.begin(), found.end());
        Localization::Instance();
        for (const char* catalogues : {"start/Loaders", "start/Sounds"}) // they tell what they miss when they are made
            application.templates.Make(catalogues);
    }
    RemoveLogListener(listener);
    for (const std::string& problem : problems)
        std::printf("%s\n", problem.c_str());
    return problems.empty();
}

} // namespace orbrush
