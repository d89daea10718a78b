#include "game/start.h"

#include "game/core/store/setting.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {

void StartGame(Application& application) {
    ZibSetting::Instance();
    TextStrings::Instance();
    application.scenes.Load("Gallery");
}

} // namespace orbrush
