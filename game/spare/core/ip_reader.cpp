#include "game/spare/core/ip_reader.h"

#include "engine/net/http_client.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"

namespace orbrush {
namespace {
constexpr float HOUR = 3600;
}

void ZibIpReader::Response::Describe(Members& m) {
    m.Add("country_name", &Response::CountryName);
    m.Add("country_code", &Response::CountryCode);
    m.Add("region_name", &Response::RegionName);
}

void ZibIpReader::Init() {
    result = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<Response>>(PP_RESULT_KEY);
    if (result && result->IsSuccess())
        OnCountryUpdate();
    StartFetching(10);
}

void ZibIpReader::Save() {
    cor.Stop();
    App().http->Cancel(std::exchange(request, 0));
    ZibJsonConvert::SerializeObscuredPrefs(PP_RESULT_KEY, result);
}

void ZibIpReader::StartFetching(float delay) {
    const bool isFetching = cor.IsRunning() || request;
    if (!isFetching && ZibEventManager::Instance()->IsReady(EVENT_FETCH_IP, true))
        cor = StartRoutine(Fetch(delay));
}

Routine ZibIpReader::Fetch(float delay) {
    co_await Seconds(delay);
    request = App().http->Send(
        {.url = Addresses::Get().geoIpService + "/json?fields=country_name,country_code,region_name",
         .timeoutSeconds = CLIENT_TIMEOUT},
        [self = Ref<ZibIpReader>(this)](const HttpReply& reply) {
            if (self)
                self->Answered(reply);
        });
}

void ZibIpReader::Answered(const HttpReply& reply) {
    request = 0;
    if (reply.error == HttpError::Protocol)
        ZibLog::Error(Addresses::Get().geoIpService + " Failed: " + reply.errorText);
    if (!reply.Succeeded() || reply.body.empty())
        return; // asked again after the next pause
    result = ZibJsonConvert::Deserialize<std::optional<Response>>(reply.body);
    const bool isKnown = result && result->IsSuccess();
    if (result && !isKnown)
        ZibLog::Error("Failed to get ip-config: ");
    ZibEventManager::Instance()->ForceRegisterEvent(EVENT_FETCH_IP, isKnown ? 360 * HOUR : HOUR);
    if (isKnown)
        OnCountryUpdate();
}

} // namespace orbrush
