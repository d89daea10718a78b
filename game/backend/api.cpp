#include "game/backend/api.h"

#include "engine/draw/text_pictures.h"
#include "game/backend/api_auth.h"
#include "game/backend/zibas.h"
#include "game/core/crashlytics.h"
#include "game/core/device/identifiers.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/string_lib.h"
#include "platform/back_end/service_line.h"

#include <optional>

namespace orbrush {
namespace {

/// A call whose owner dies must not come back to it.
class RunningCall {
public:
    RunningCall(const std::string& path, const std::string& json)
        : id(App().Service<ServiceLine>().Post(path, json, [this](const HttpReply& got) { reply = got; })) {}
    ~RunningCall() { App().Service<ServiceLine>().Cancel(id); }
    RunningCall(const RunningCall&) = delete;

    std::optional<HttpReply> reply;

private:
    int id;
};

/// Requests and replies name people, sessions and devices: only their length is told.
std::string Length(const std::string& text) {
    return std::to_string(text.size()) + " bytes";
}

/// The people of clans speak as the game does.
void Introduce(HttpHeaders& headers, const std::string& userId) {
    ZibasAPIAuth::SetAuthToken(headers, userId);
    headers.emplace_back("Accept-Language", App().Service<TextPictures>().language);
}

} // namespace

Routine ZibasAPI::CallGlobalLambdaProxy(std::string apiPath, std::string json, Callback callback) {
    const Ref<ZibasAPI> api = Instance();
    ZibLog::WarnOrange(std::to_string(++api->i) + "============Zibas API CallGlobalLambdaProxy: " + apiPath +
                       " with " + Length(json));
    co_await Until(Zibas::IsInitialized);
    ZibFirebaseCrashlytics::LastActivity("API Call with API " + apiPath);
    RunningCall call(apiPath, json);
    co_await Until([&] { return call.reply.has_value(); });

    const HttpReply& reply = *call.reply;
    const std::string count = std::to_string(api ? api->i : 0);
    if (reply.Succeeded())
        ZibLog::WarnYellow(count + "============Success GlobalLambda Result: " + Length(reply.body));
    else
        ZibLog::WarnYellow(
            count + "============Error GlobalLambda: " + TrueOrFalse(reply.error == HttpError::Connection) +
            " : " + TrueOrFalse(reply.error == HttpError::Protocol) + " : " + reply.errorText + " at " +
            apiPath);
    callback(reply.Succeeded(), reply.Succeeded() ? reply.body : reply.errorText);
}

void ZibasAPI::OpenLine(Application& application) {
    ServiceLine& line = application.Service<ServiceLine>();
    if (const std::string& address = Addresses::Get().service; !address.empty()) {
        line.Open(address);
    } else {
        const std::string data = application.options.saves + "/service";
        line.OpenOwn({"--data", data, "--secrets", application.options.secrets});
        line.outbox = data + "/outbox";
    }
}

void ZibasAPI::Init() {
    ZibIdentifiers::Instance()->Initialize();
    App().Service<ServiceLine>().introduce = Introduce;
}

} // namespace orbrush
