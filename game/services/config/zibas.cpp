#include "game/services/config/zibas.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct ZibasAPISetting {
    std::string gameId;
    static void Describe(Members& m) { m.Add("gameId", &ZibasAPISetting::gameId); }
};

struct LoadedSetting {
    ZibasAPISetting setting = ZibJsonConvert::ReadResource<ZibasAPISetting>("settings/ZibasAPISetting.json")
                                  .value_or(ZibasAPISetting());
};

} // namespace

std::string Zibas::GameId() {
    return std::string(Trim(App().Service<LoadedSetting>().setting.gameId));
}

} // namespace orbrush
