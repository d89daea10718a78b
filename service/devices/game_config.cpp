#include "service/devices/game_config.h"

#include "engine/base/project_folder.h"
#include "engine/base/text.h"

#include <algorithm>
#include <filesystem>

namespace orbrush::service {
namespace {

/// By which ids a gift, or the right of a tester, can be somebody's.
constexpr std::pair<const char*, const char*> IDS[] = {{"AdvertiserId", "AdvId"},
                                                       {"DeviceId", "DeviceId"},
                                                       {"PlayerId", "GoogId"},
                                                       {"ZibasId", "ZibasUserId"},
                                                       {"FireAuthId", "FireAuthId"}};

bool IsFor(const Json& gift, const Json& device) {
    return std::any_of(std::begin(IDS), std::end(IDS), [&](const auto& id) {
        const std::string wanted = Call::Read(gift, id.first, std::string());
        return !wanted.empty() && wanted == device.value(id.second, "");
    });
}

} // namespace

GameConfig::GameConfig(const Call& call) {
    const Options& options = call.common.options;
    const std::string own = options.data + "/config.json";
    const std::string name =
        std::filesystem::exists(own) ? own : ProjectFolder() + "/resources/service/config.json";
    isTestersOwn = !options.IsShared() && std::filesystem::exists(options.data + "/../tester");
    try {
        file = Json::parse(ReadFile(name).value_or(""));
    } catch (const std::exception& error) {
        throw std::runtime_error(name + ": " + error.what());
    }
}

/// All players can read each other's accounts, so nobody may call his device by one.
bool GameConfig::IsTester(const Call& call, const Json& device) const {
    const auto isAccount = [&](const std::string& id) {
        return !call.Run("SELECT 1 FROM accounts WHERE UserId = ?", {id}).empty();
    };
    const Json testers = file.value("testers", Json::array());
    return isTestersOwn || std::any_of(testers.begin(), testers.end(), [&](const Json& tester) {
               return device.value("FireAuthId", Json()) == tester ||
                      (std::any_of(
                           std::begin(IDS), std::end(IDS),
                           [&](const auto& id) { return device.value(id.second, Json()) == tester; }) &&
                       !isAccount(tester));
           });
}

Json GameConfig::For(const Call& call, const Json& device) const {
    Json config = file;
    config.erase("testers");
    config.erase("viewerData");
    config["IsTester"] = IsTester(call, device);
    if (!config.contains("setting"))
        config["setting"] = Json::object(); // without one the game shows nothing of it
    if (!config.contains("PromoAppDir"))
        config["PromoAppDir"] = call.address + "/promo/";
    Json gifts = Json::array();
    for (const Json& gift : file.value("toAward", Json::array()))
        if (IsFor(gift, device))
            gifts.push_back(gift);
    config["toAward"] = gifts;
    return config;
}

} // namespace orbrush::service
