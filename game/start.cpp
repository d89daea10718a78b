#include "game/start.h"

#include "game/core/store/setting.h"
#include "game/core/update_manager.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

void StartGame(Application& application) {
    ZibUpdateManager::Instance();
    ZibSetting::Instance();
    TextStrings::Instance();
    application.scenes.Load("Gallery");
}

} // namespace orbrush
