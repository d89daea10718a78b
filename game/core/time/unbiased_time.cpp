#include "game/core/time/unbiased_time.h"

#include "engine/net/http_client.h"
#include "engine/net/http_date.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/net/reachability.h"
#include "game/core/store/json_convert.h"
#include "game/core/string_lib.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "platform/back_end/service_line.h"
#include "platform/network/network.h"

#include <algorithm>
#include <iterator>

namespace orbrush {

DateTime ZibUnbiasedTime::Corrected(DateTime device) {
    if (EnhancedDebugTool::IS_DEVICE_TIME())
        return EnhancedDebugTool::changeSystemDate() ? EnhancedDebugTool::SetDate() : device;
    return device - DeviceIsAhead();
}
DateTime ZibUnbiasedTime::UtcNow() {
    return Corrected(App().DeviceTime());
}
DateTime ZibUnbiasedTime::Now() {
    return Corrected(App().DeviceTime().ToLocal());
}
DateTime ZibUnbiasedTime::Today() {
    return Now().Date();
}
std::string ZibUnbiasedTime::UtcIsoString() {
    return ZibExtensions::ToIsoString(UtcNow());
}

bool ZibUnbiasedTime::IsPossible(DateTime date) {
    return date > DateTime::Of(2020, 1, 1) && date < DateTime::Of(2200, 1, 1);
}
bool ZibUnbiasedTime::IsNetworkTimeUpdated() {
    return HasInstance() && Instance()->isNetworkTimeUpdated;
}
TimeSpan ZibUnbiasedTime::DeviceIsAhead() {
    const MachineClock machine = App().ReadMachineClock();
    if (!HasInstance() || Instance()->answer.machineStart != machine.start || machine.start.empty())
        return {};
    return App().DeviceTime() - (Instance()->answer.machineStartedAt + machine.running);
}

void ZibUnbiasedTime::Answer::Describe(Members& m) {
    m.Add("machineStart", &Answer::machineStart);
    m.Add("machineStartedAt", &Answer::machineStartedAt);
    m.Add("latest", &Answer::latest);
}

void ZibUnbiasedTime::Init() {
    answer = ZibJsonConvert::DeserializeObscuredPrefs<Answer>(PP_KEY);
    const MachineClock machine = App().ReadMachineClock();
    if (answer.machineStart != machine.start && App().DeviceTime() < answer.latest)
        answer = {machine.start, answer.latest, answer.latest}; // it was started after that
}

void ZibUnbiasedTime::Restart() {
    App().http->Cancel(request); // a reply from before a long pause would tell an old time
    updateProgressStartTime.reset();
    errCount = 0;
    nextHit = App().clock.realTime + RETRY_TIME_SEC_SUCCESS;
    PingTimeServerNow(true);
}

void ZibUnbiasedTime::ZibUpdate() {
    if (App().clock.realTime > nextHit)
        PingTimeServerNow(false);
}

/// Without a network there is no use in asking any but the service here. One that several machines share may
/// be all that a house without internet has: it is asked as soon as the first site has failed.
std::string ZibUnbiasedTime::GetTimeServer() {
    std::vector<std::string> sites = Addresses::Get().timeSites;
    const std::string& service = App().Service<ServiceLine>().Address();
    if (HasServiceHere()) {
        sites.push_back(service);
        if (!HasNetwork())
            timeServerIndex = sites.size() - 1;
    } else if (!service.empty()) {
        sites.insert(sites.begin() + (sites.empty() ? 0 : 1), service);
    }
    if (timeServerIndex >= sites.size())
        timeServerIndex = 0;
    return sites.empty() ? "" : sites[timeServerIndex];
}

bool ZibUnbiasedTime::IsServiceNext() {
    const std::string& service = App().Service<ServiceLine>().Address();
    return !service.empty() && GetTimeServer() == service;
}

/// In a house without internet the first site may hang instead of failing, while the service stands ready.
int ZibUnbiasedTime::Patience() const {
    constexpr int BEFORE_SHARED_SERVICE = 4;
    const bool isServiceShared = !HasServiceHere() && !App().Service<ServiceLine>().Address().empty();
    return isServiceShared && timeServerIndex == 0 ? std::min(BEFORE_SHARED_SERVICE, PING_TIMEOUT)
                                                   : PING_TIMEOUT;
}

void ZibUnbiasedTime::PingTimeServerNow(bool force) {
    const double now = App().clock.realTime;
    if (!force && updateProgressStartTime && now - *updateProgressStartTime < PING_TIMEOUT + 2)
        return;
    ZibLog::Warn("$$$$$$$ PingTimeServerNow: " + TrueOrFalse(force));
    isNetworkTimeUpdated = false;
    updateProgressStartTime = now;
    const std::string site = GetTimeServer();
    request = App().http->Send({.url = site, .method = "HEAD", .timeoutSeconds = double(Patience())},
                               [self = Ref<ZibUnbiasedTime>(this), site](const HttpReply& reply) {
                                   if (self)
                                       self->Answered(site, reply);
                               });
}

void ZibUnbiasedTime::Answered(const std::string& site, const HttpReply& reply) {
    updateProgressStartTime.reset();
    if (reply.error == HttpError::Connection)
        ReportFailure("ZibUnbiasedTime.GetOnlineTimeAsync.Exception:" + reply.errorText, site);
    else if (reply.status < 200 || reply.status > 299)
        ReportFailure("ZibUnbiasedTime.Response has error:" + std::to_string(reply.status), site);
    else if (reply.Header("Date").empty())
        ReportFailure("ZibUnbiasedTime.Can't find Date response header value", site);
    else
        ValidateDateHeader(reply.Header("Date"), site);
}

void ZibUnbiasedTime::GotResponseFromZibasServer(const std::string& url, const HttpReply& reply) {
    if (reply.Succeeded())
        ValidateDateHeader(reply.Header("Date"), url);
}

void ZibUnbiasedTime::ValidateDateHeader(const std::string& header, const std::string& url) {
    if (header.empty())
        return ReportFailure("Couldn't find Date response header value", url);
    const std::optional<DateTime> date = ReadHttpDate(header);
    if (!date) {
        ZibLog::Error("Error while parsing date: " + header);
        return ReportFailure("Couldn't parse Date response header value: " + header, url);
    }
    if (!IsPossible(*date))
        return ReportFailure("Date is not valid in header", url);

    ZibLog::WarnGreen("@@@@@SUCCESS: ValidNetworkTime:" + FormatText(*date) + " at " + url);
    constexpr TimeSpan USUAL = TimeSpan::FromMinutes(1); // between two answers
    const DateTime before = UtcNow();
    const MachineClock machine = App().ReadMachineClock();
    const bool isFromService = IsServiceNext() && url == GetTimeServer();
    // The service knows no better than what this machine has been told since it was started.
    if (!isFromService || answer.machineStart != machine.start || machine.start.empty()) {
        answer.machineStart = machine.start;
        answer.machineStartedAt = *date - machine.running;
    }
    answer.latest = answer.machineStartedAt + machine.running;
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, answer);
    if (isFromService && HasServiceHere() && timeServerIndex > 0)
        --timeServerIndex; // a real site may answer next time
    isNetworkTimeUpdated = true;
    nextHit = App().clock.realTime + RETRY_TIME_SEC_SUCCESS;
    if (ZibReachability::HasInstance())
        ZibReachability::Instance()->ReportInternetResponse(true);
    if (before - UtcNow() > USUAL)
        SetBack();
}

void ZibUnbiasedTime::ReportFailure(const std::string& error, const std::string& url) {
    ZibLog::Warn(error + " at " + url);
    ZibLog::WarnOrange("Failed to get timeoffset at " + url);
    ++errCount;
    ++timeServerIndex;
    const int gap = std::min(errCount, int(std::size(RETRY_TIME_SEC_FAILED))) - 1;
    nextHit = App().clock.realTime + (IsServiceNext() ? 0 : RETRY_TIME_SEC_FAILED[gap]);
    if (ZibReachability::HasInstance())
        ZibReachability::Instance()->ReportInternetResponse(false);
}

} // namespace orbrush
