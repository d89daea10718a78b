#pragma once

#include "game/backend/api.h"
#include "game/backend/records.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"

namespace orbrush {

/// Why the service refuses: the caller may not do it, or there is no such clan, player or message.
constexpr int NOT_ALLOWED = 2, UNKNOWN = 4;

/// What has become of a call. It holds when the service means its reply as a success.
template <class Response> struct ServiceAnswer {
    bool arrived = false; // from the service; a refusal is one, too
    bool isEmpty = false;
    std::optional<Response> reply; // unless it can't be read

    explicit operator bool() const { return reply && reply->IsSuccess(); }
    const Response* operator->() const { return &*reply; }
    const Response& operator*() const { return *reply; }
    /// Why the service refuses; 0 when it doesn't, or when nobody knows.
    int Refusal() const { return reply ? reply->Status : 0; }
    /// With what the service says, which names nobody.
    void Report(const char* problem) const {
        ZibFirebaseCrashlytics::SendLog(problem + (reply ? reply->ErrorMessage : ""));
    }
};

/// For calls whose refusal is no news.
constexpr const char* NOT_REPORTED = nullptr;

/// Runs as long as `owner` lives. What arrives and is no success is reported as `problem`.
template <class Response, class Request>
void CallService(Component& owner, const char* path, const Request& request, const char* problem,
                 std::function<void(const ServiceAnswer<Response>&)> done) {
    owner.StartRoutine(ZibasAPI::CallGlobalLambdaProxy(
        path, ToRequestJson(request), [=](bool arrived, const std::string& text) {
            ServiceAnswer<Response> answer{arrived, arrived && text.empty()};
            if (arrived)
                answer.reply = FromReplyJson<Response>(text, true);
            if (arrived && !answer && problem)
                answer.Report(problem);
            ZibLog::Warn(std::string(path) + (answer ? ": done" : arrived ? ": refused" : ": lost"));
            done(answer);
        }));
}

} // namespace orbrush
