#include "game/services/config/user_device_manager.h"

#include "game/core/store/json_convert.h"

namespace orbrush {

void ZibasAPIUserDeviceManager::Init() {
    lastFetchConfig = ZibJsonConvert::DeserializeObscuredPrefs<decltype(lastFetchConfig)>(PP_KEY_LAST_GAME);
}

} // namespace orbrush
