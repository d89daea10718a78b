#pragma once

#include "game/backend/api.h"
#include "game/backend/records.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"

namespace orbrush {

/// Why the service refuses: the caller may not do it, or there is no such clan, player or message.
constexpr int NOT_ALLOWED = 2, UNKNOWN = 4;

/// What has become of a call: a reply that the service means as a success, or else none.
template <class Response> struct ServiceAnswer {
    bool arrived = false; // from the service; a refusal is one, too
    int refusal = 0;      // why
    std::optional<Response> reply;
    explicit operator bool() const { return reply.has_value(); }
    const Response* operator->() const { return &*reply; }
    const Response& operator*() const { return *reply; }
};

/// Runs as long as `owner` lives. A refusal is reported as `problem` and what the service says, which names
/// nobody.
template <class Response, class Request>
void CallService(Component& owner, const char* path, const Request& request, const char* problem,
                 std::function<void(const ServiceAnswer<Response>&)> done) {
    owner.StartRoutine(ZibasAPI::CallGlobalLambdaProxy(
        path, ToRequestJson(request), [=](bool arrived, const std::string& text) {
            ServiceAnswer<Response> answer{arrived, {}};
            std::optional<Response> reply = arrived ? FromReplyJson<Response>(text, true) : std::nullopt;
            if (reply && reply->IsSuccess())
                answer.reply = std::move(reply);
            else if (reply) {
                answer.refusal = reply->Status;
                ZibFirebaseCrashlytics::SendLog(problem + reply->ErrorMessage);
            }
            ZibLog::Warn(std::string(path) + (answer ? ": done" : arrived ? ": refused" : ": lost"));
            done(answer);
        }));
}

} // namespace orbrush
