#include "service/devices/device_record.h"

namespace orbrush::service {
namespace {

constexpr const char* TEXTS[] = {
    "OrigAdvId", "AppVersion", "DeviceId",    "Platform",   "SysDetails",        "SysLang",   "Resolution",
    "Language",  "Country",    "CountryName", "RegionName", "FirebasePushToken", "AndroidId", "GoogId",
    "GoogName",  "GCId",       "GCName",      "GCAlias",    "IosDeviceId",       "FbId",      "FbName",
    "FbEmail",   "FbAgeRange", "ZibasUserId", "FireAuthId"};
constexpr size_t LONGEST = 250;
constexpr int64_t MOST_DEVICES = 20; // of one account

void Add(Json& device, const Json& sent) {
    for (const char* name : TEXTS)
        if (const std::string text = Call::Read(sent, name, std::string());
            !text.empty() && text.size() <= LONGEST)
            device[name] = text;
}

} // namespace

Json DeviceRecord::Merged(const Call& call) {
    const std::string id = call.Text("AdvId"), game = call.Text("GameId");
    if (id.empty() || id.size() > LONGEST || game.size() > LONGEST)
        throw Refusal(Why::Unsound, "no sound device");
    const auto known = call.Run("SELECT Device FROM devices WHERE GameId = ? AND UserId = ? AND AdvId = ?",
                                {call.gameId, call.account, id});
    Json device =
        known.empty() ? Json{{"AdvId", id}, {"GameId", game}, {"Tier", 0}} : Json::parse(known[0].Text(0));
    const auto sent = call.body.find("ToSaveDevice");
    if (sent != call.body.end() && sent->is_object()) {
        Add(device, *sent);
        call.Run("INSERT OR REPLACE INTO devices VALUES (?, ?, ?, ?)",
                 {call.gameId, call.account, id, Write(device)});
        // Each that is saved again gets a new rowid, so the one that was silent for longest has the smallest.
        call.Run(
            "DELETE FROM devices WHERE rowid IN (SELECT rowid FROM devices WHERE GameId = ? AND UserId = ? "
            "ORDER BY rowid DESC LIMIT -1 OFFSET ?)",
            {call.gameId, call.account, MOST_DEVICES});
    }
    return device;
}

Json DeviceRecord::Newest(const Call& call, const std::string& player) {
    const auto found =
        call.Run("SELECT Device FROM devices WHERE GameId = ? AND UserId = ? ORDER BY rowid DESC LIMIT 1",
                 {call.gameId, player});
    Json device = found.empty() ? Json::object() : Json::parse(found[0].Text(0));
    device["FireAuthId"] = player;
    return device;
}

} // namespace orbrush::service
