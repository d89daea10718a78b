/*
 * Works out whether the running game is older or newer than the versions that a downloaded table
 * lists for this game and platform. At the start, the row kept from an earlier download sets the
 * three flags, so they can be right before the network answers. When the waiting time is over, the
 * table is fetched, its matching row is picked out, the flags are set anew and the row is stored
 * for the next start. A table without a usable row leaves both the flags and the stored row as
 * they were.
 */
#include "game/services/app_version_reader.h"

#include "engine/base/text.h"
#include "game/backend/zibas.h"
#include "game/core/library_setting.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/net/download_text.h"
#include "game/core/store/json_convert.h"
#include "game/core/string_lib.h"
#include "game/core/time/event_manager.h"
#include "game/core/version.h"

#include <charconv>
#include <strings.h>
#include <vector>

namespace orbrush {
namespace {

// Positions of the columns in a row of the table, counted from 0, so the order here must follow
// the table's.
enum AppVersionFields { GameId, Platform, MinimumVersion, LatestVersion };

using Version = std::vector<int>;

/// Two to four whole numbers between dots.
std::optional<Version> ReadVersion(std::string_view text) {
    Version version;
    for (std::string_view part : Split(text, '.')) {
        int number = 0;
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), number);
        // A part must be a number to its very end: in "1.2b" reading stops at the "b", and the
        // whole text is refused. So is a number too big for an int.
        if (error != std::errc() || end != part.data() + part.size() || number < 0)
            return std::nullopt;
        version.push_back(number);
    }
    return version.size() >= 2 && version.size() <= 4 ? std::optional(version) : std::nullopt;
}

// Two separators side by side give an empty part. In a row this keeps the later columns in place,
// and between lines ended by "\r\n" it gives empty lines, which ParseAppVersionCsv skips.
std::vector<std::string_view> CutAtAny(std::string_view text, std::string_view separators) {
    std::vector<std::string_view> parts;
    for (size_t at = 0; at != text.npos;) {
        const size_t end = text.find_first_of(separators, at);
        parts.push_back(text.substr(at, end - at));
        at = end == text.npos ? end : end + 1;
    }
    return parts;
}

std::string WithoutQuotes(std::string_view field) {
    const size_t first = field.find_first_not_of('"');
    return first == field.npos ? ""
                               : std::string(field.substr(first, field.find_last_not_of('"') - first + 1));
}

std::vector<std::string> FieldsOf(std::string_view line) {
    std::vector<std::string> fields;
    for (std::string_view part : CutAtAny(line, "\t, "))
        fields.push_back(WithoutQuotes(part));
    return fields;
}

// An empty field matches nothing, not even an empty `mine`. Case doesn't count.
bool IsSame(const std::string& field, const std::string& mine) {
    return !field.empty() && strcasecmp(field.c_str(), mine.c_str()) == 0;
}

} // namespace

void AppVersionReader::AppVersionInfo::Describe(Members& m) {
    m.Add("MinimumVersionRequired", &AppVersionInfo::MinimumVersionRequired);
    m.Add("LatestGameVersion", &AppVersionInfo::LatestGameVersion);
}

std::string AppVersionReader::GetMyPlatform() {
    return ZibLibSetting::IsAmazon() ? "Amazon" : "Android";
}
std::string AppVersionReader::GetMyGameId() {
    return Zibas::GameId();
}

bool AppVersionReader::IsLessThan(const std::string& current, const std::string& target) {
    if (current.empty() || target.empty())
        return false;
    const std::optional<Version> left = ReadVersion(current), right = ReadVersion(target);
    if (!left || !right)
        ZibLog::Error("Invalid version :" + current + " , " + target);
    // Vectors compare element by element, and one that is the beginning of the other is the
    // smaller. Equal versions give false.
    return left && right && *left < *right;
}

void AppVersionReader::Init() {
    if (const auto known =
            ZibJsonConvert::DeserializeObscuredPrefs<std::optional<AppVersionInfo>>(PP_KEY_APP_VERSION_CSV))
        SetUpdateInfo(*known);
    RefreshPause();
}

void AppVersionReader::RefreshPause() {
    if (!ZibEventManager::Instance()->IsReady(EVENT_LOAD_APPVERSION_CSV, true))
        return;
    DownloadText::Instance()->Download(
        Addresses::Get().dataServer + "/global/appversion.csv",
        [self = Ref<AppVersionReader>(this)](const std::string& csv) { self->FileDownloaded(csv); }, true);
}

void AppVersionReader::FileDownloaded(const std::string& csv) {
    if (csv.empty())
        return ZibLog::Error("AppVersion Reader: FileDownloaded is empty");
    // The wait starts again before the text is parsed, so a table without our row isn't fetched
    // again at once either. An empty answer returned above and leaves the wait as it was.
    ZibEventManager::Instance()->ResetRegisterEventHours(EVENT_LOAD_APPVERSION_CSV, LOAD_REFRESH_HOURS);
    if (const std::optional<AppVersionInfo> mine = ParseAppVersionCsv(csv)) {
        SetUpdateInfo(*mine);
        ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_APP_VERSION_CSV, *mine);
    }
}

std::optional<AppVersionReader::AppVersionInfo> AppVersionReader::ParseAppVersionCsv(std::string_view csv) {
    bool isFirst = true;
    for (std::string_view line : CutAtAny(csv, "\r\n")) {
        if (line.empty())
            continue;
        // The exchange lets only the first line that isn't empty pass for a header.
        if (std::exchange(isFirst, false) && IsSame(std::string(line.substr(0, 6)), "GameId"))
            continue; // the header
        const std::vector<std::string> fields = FieldsOf(line);
        if (fields.size() <= Platform)
            return std::nullopt; // then the rest can't be trusted either
        // The first row for this game and platform decides. If it lacks a version column the
        // answer is none, whatever rows follow.
        if (IsSame(fields[GameId], GetMyGameId()) && IsSame(fields[Platform], GetMyPlatform()))
            return fields.size() > LatestVersion
                       ? std::optional(AppVersionInfo{fields[MinimumVersion], fields[LatestVersion]})
                       : std::nullopt;
    }
    return std::nullopt;
}

void AppVersionReader::SetUpdateInfo(const AppVersionInfo& info) {
    // With APP_VERSION "1.9", a minimum of "1.8" and a latest of "1.10", only UpdateAvailable
    // becomes true. A version that can't be read makes its comparisons false, so a bad table
    // forces nobody to update.
    UpdateAvailable = IsLessThan(APP_VERSION, info.LatestGameVersion);
    ForceUpdateRequired = IsLessThan(APP_VERSION, info.MinimumVersionRequired);
    IsFutureVersion = IsLessThan(info.LatestGameVersion, APP_VERSION);
    ZibLog::Warn("UpdateAvailable=" + TrueOrFalse(UpdateAvailable) + ", ForceUpdateRequired=" +
                 TrueOrFalse(ForceUpdateRequired) + ", IsFutureVersion=" + TrueOrFalse(IsFutureVersion));
}

} // namespace orbrush
