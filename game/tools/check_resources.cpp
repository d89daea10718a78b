#include "game/tools/check_resources.h"

#include "engine/app/application.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/skeleton/figures.h"
#include "engine/scene/templates.h"
#include "game/core/log.h"
#include "game/core/tuned_value.h"

namespace orbrush {

std::vector<std::string> CheckResources() {
    Templates& templates = App().templates;
    Figures& figures = App().Service<Figures>();
    for (const auto& names : {templates.SceneNames(), templates.Names(), figures.Names()})
        for (const std::string& name : names)
            ZibLog::Info(name);
    TunedValueBase::CheckAll();
    std::vector<std::string> faults;
    for (const auto& found :
         {templates.CheckAll(), figures.CheckAll(), App().Service<AnimatorFiles>().CheckAll()})
        faults.insert(faults.end(), found.begin(), found.end());
    return faults;
}

} // namespace orbrush
