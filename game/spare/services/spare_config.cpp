#include "game/spare/services/spare_config.h"

#include "game/core/store/json_convert.h"
#include "game/services/config/fire_config.h"

#include <algorithm>
#include <map>

namespace orbrush {

bool SpareConfig::GetBoolFromConfig(const std::string& key) {
    using Setting = ConfigDownloader::Config::Setting;
    static const std::map<std::string, bool Setting::*> SWITCHES = {
        {"enable_baby_rescue", &Setting::ENABLE_BABY_RESCUE},
        {"enable_icerush", &Setting::ENABLE_ICERUSH},
        {"enable_key_rush", &Setting::ENABLE_KEY_RUSH},
        {"enable_liveops", &Setting::ENABLE_LIVE_OPS},
        {"enable_bonusworld", &Setting::ENABLE_BONUS_WORLD},
        {"enable_paywall", &Setting::ENABLE_PAYWALL},
        {"enable_bird_treat", &Setting::ENABLE_BIRD_TREAT},
        {"enable_player_helper", &Setting::ENABLE_PLAYER_HELPER},
        {"enable_seasons", &Setting::ENABLE_SEASONS},
        {"enable_sweet_rush", &Setting::ENABLE_SWEET_RUSH},
        {"enable_tourney", &Setting::ENABLE_TOURNEY},
    };
    const auto found = SWITCHES.find(key);
    return found != SWITCHES.end() && ConfigDownloader::Instance()->config().setting.*found->second;
}

std::string SpareConfig::ToConfigString() {
    std::string line;
    for (const RemoteValue* value : RemoteValue::All()) {
        std::string name = value->key;
        std::transform(name.begin(), name.end(), name.begin(),
                       [](unsigned char c) { return char(std::toupper(c)); });
        line += (line.empty() ? "" : ", ") + name + "=" + value->GetText();
    }
    return line;
}

std::string SpareConfig::ToString(const ConfigDownloader::Config& config) {
    return ZibJsonConvert::SerializeObjectIgnoreNull(config, true);
}

std::string SpareConfig::ToString(const ConfigDownloader::Config::Setting& setting) {
    std::string line;
    for (const Member& member : RecordOf<ConfigDownloader::Config::Setting>().members) {
        if (member.name.starts_with("ENABLE_"))
            break;
        const auto add = [&](const void* value) {
            line += (line.empty() ? "" : ", ") + member.name + "=" + member.type->Format(value);
        };
        member.compute ? member.compute(&setting, add) : add(member.In(&setting));
    }
    return "[Setting: " + line + "]";
}

} // namespace orbrush
