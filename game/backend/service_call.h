#pragma once

#include "game/backend/api.h"
#include "game/backend/records.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"

namespace orbrush {

/// Why the service refuses: the caller may not do it; there is no such clan, player or message; it is full,
/// taken or done already; it is allowed later.
constexpr int NOT_ALLOWED = 2, UNKNOWN = 4, TAKEN = 5, TOO_SOON = 6;

/// What has become of a call. It holds when the service means its reply as a success.
template <class Response> struct CallAnswer {
    bool arrived = false;          // from the service; a refusal is one, too
    std::string text;              // as it came; or why there is none
    std::optional<Response> reply; // unless it can't be read

    explicit operator bool() const { return reply && reply->IsSuccess(); }
    const Response* operator->() const { return &*reply; }
    const Response& operator*() const { return *reply; }
    /// Why the service refuses; 0 when it doesn't, or when nobody knows.
    int Refusal() const { return reply ? reply->Status : 0; }
    /// Of a call that is never refused as long as all is well.
    void LogRefusal(const char* call) const {
        if (reply && !reply->IsSuccess())
            ZibLog::Error(std::string(call) + " : Failed: " + std::to_string(reply->Status) + " " +
                          reply->ErrorMessage);
    }
    /// With what the service says, which names nobody.
    void Report(const char* problem) const {
        ZibFirebaseCrashlytics::SendLog(problem + (reply ? reply->ErrorMessage : ""));
    }
};

/// To join: the service, with a call. The other half stands in service/operations.cpp.
///
///     StartRoutine(CallService<GetHatsResponse>(ZibasAPI::GET_HATS, request, [this](const auto& answer) {
///         if (answer)
///             Wear(answer->Hats);
///     }));
///
/// It waits for an account, as long as that takes, and isn't repeated. When the component that runs it dies
/// or is switched off, nobody is called any more. A routine can `co_await` it. With a `problem`, crash
/// reports tell of what has arrived and is no success.
template <class Response, class Request>
Routine CallService(const std::string& path, const Request& request,
                    std::function<void(const CallAnswer<Response>&)> done, const char* problem = nullptr) {
    return ZibasAPI::CallGlobalLambdaProxy(
        path, ToRequestJson(request), [=](bool arrived, const std::string& text) {
            CallAnswer<Response> answer{arrived, text};
            if (arrived)
                answer.reply = Response::FromJson(text);
            if (arrived && !answer && problem)
                answer.Report(problem);
            answer ? ZibLog::Info(path + ": done") : ZibLog::Warn(path + (arrived ? ": refused" : ": lost"));
            done(answer);
        });
}

} // namespace orbrush
