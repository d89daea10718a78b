#include "game/tools/check_resources.h"

#include "engine/app/application.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/skeleton/figures.h"
#include "engine/scene/templates.h"
#include "game/core/log.h"
#include "game/core/tuned_value.h"

#include <filesystem>
#include <set>

namespace orbrush {

static void LogNames() {
    const std::filesystem::path folder = App().options.resources;
    std::set<std::string> names;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.is_regular_file())
            names.insert(file.path().lexically_relative(folder).string());
    for (const std::string& name : names)
        ZibLog::Info(name);
}

std::vector<std::string> CheckResources() {
    LogNames();
    TunedValueBase::CheckAll();
    std::vector<std::string> faults;
    for (const auto& found : {App().templates.CheckAll(), App().Service<Figures>().CheckAll(),
                              App().Service<AnimatorFiles>().CheckAll()})
        faults.insert(faults.end(), found.begin(), found.end());
    return faults;
}

} // namespace orbrush
