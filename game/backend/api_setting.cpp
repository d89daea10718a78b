#include "game/backend/api_setting.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "game/core/store/json_convert.h"

namespace orbrush {
namespace {

struct LoadedSetting {
    ZibasAPISetting setting = ZibJsonConvert::ReadResource<ZibasAPISetting>("settings/ZibasAPISetting.json")
                                  .value_or(ZibasAPISetting());
    LoadedSetting() {
        for (std::string* text : {&setting.gameId, &setting.client, &setting.packageName})
            *text = std::string(Trim(*text));
    }
};

} // namespace

const ZibasAPISetting& ZibasAPISetting::Instance() {
    return App().Service<LoadedSetting>().setting;
}

void ZibasAPISetting::Describe(Members& m) {
    m.Add("gameId", &ZibasAPISetting::gameId);
    m.Add("client", &ZibasAPISetting::client);
    m.Add("packageName", &ZibasAPISetting::packageName);
}

} // namespace orbrush
