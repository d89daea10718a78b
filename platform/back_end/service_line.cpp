#include "platform/back_end/service_line.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/base/log.h"
#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"

#include <utility>

namespace orbrush {
namespace {

bool IsSafe(const std::string& address) {
    if (address.starts_with("https://"))
        return true;
    for (const std::string here : {"http://127.0.0.1", "http://localhost", "http://[::1]"})
        if (address == here || address.starts_with(here + ":"))
            return address.find('@') == address.npos;
    return false;
}

} // namespace

ServiceLine::~ServiceLine() = default;

void ServiceLine::Open(const std::string& wanted) {
    isOffline = !IsSafe(wanted);
    if (isOffline)
        LogError("The service's address is not safe: " + wanted);
    else
        address = wanted;
    Listen();
}

void ServiceLine::OpenOwn(std::vector<std::string> itsWords) {
    words = std::move(itsWords);
    StartProgram();
    Listen();
}

void ServiceLine::Listen() {
    if (!listener)
        listener = App().Service<DesktopCalls>().Stepped.Add([this] { Look(); });
}

void ServiceLine::StartProgram() {
    startedAt = App().clock.realTime;
    isOffline = false;
    program = std::make_unique<ServiceProgram>(words);
}

void ServiceLine::Look() {
    if (program) {
        program->Look();
        address = program->Address();
        isOffline = program->HasEnded();
        if (isOffline && App().clock.realTime > startedAt + RESTART_GAP)
            StartProgram();
    }
    if (!calls.empty() && introduce && (isOffline || !address.empty()))
        SendWaiting();
}

int ServiceLine::Post(const std::string& path, const std::string& json, Callback callback) {
    calls[++lastId] = {path, json, std::move(callback), caller};
    return lastId;
}

void ServiceLine::Cancel(int id) {
    const auto found = calls.find(id);
    if (found == calls.end())
        return;
    App().http->Cancel(found->second.request);
    calls.erase(found);
}

void ServiceLine::SendWaiting() {
    std::vector<int> waiting;
    for (const auto& [id, call] : calls)
        if (call.request == 0)
            waiting.push_back(id);
    if (!waiting.empty() && !isOffline)
        App().obscuredStore->Secure(); // or a power cut could take here what the service already knows
    for (const int id : waiting)
        if (isOffline)
            Arrived(id, HttpReply::ConnectionFailure("The service doesn't run."));
        else
            Send(id);
}

void ServiceLine::Send(int id) {
    Call& call = calls[id];
    HttpRequest request{.url = address + call.path,
                        .method = "POST",
                        .headers = {{"Content-Type", "application/json; charset=utf-8"}},
                        .body = std::exchange(call.json, {}),
                        .timeoutSeconds = timeoutSeconds,
                        .maxBytes = LONGEST_REPLY};
    introduce(request.headers, call.caller.userId);
    if (!call.caller.session.empty())
        request.headers.emplace_back("Authorization", "Bearer " + call.caller.session);
    call.request = App().http->Send(request, [this, id](const HttpReply& reply) { Arrived(id, reply); });
}

void ServiceLine::Arrived(int id, const HttpReply& reply) {
    const auto found = calls.find(id);
    if (found == calls.end())
        return; // cancelled by the callback of another
    const Callback callback = std::move(found->second.callback);
    calls.erase(found);
    callback(reply);
}

} // namespace orbrush
