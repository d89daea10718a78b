#pragma once

#include "engine/net/http_transport.h"

#include <functional>
#include <map>
#include <memory>

namespace orbrush {

/// Sends requests without waiting for them. For the main thread: replies are handed out by Deliver, which
/// the owner calls once a frame, and never from within Send.
class HttpClient {
public:
    using Callback = std::function<void(const HttpReply&)>;

    /// Without a transport of its own it uses the network.
    explicit HttpClient(std::unique_ptr<HttpTransport> transport = nullptr);

    /// Returns an id for Cancel; never 0.
    int Send(const HttpRequest& request, Callback callback);
    /// The callback is dropped at once and never called. Ids of finished requests are ignored.
    void Cancel(int id);
    void Deliver();

    /// Offline, requests fail as they would without a network, also those that are under way.
    void SetOnline(bool value);
    bool IsOnline() const { return online; }

private:
    void FailOffline(int id);

    std::unique_ptr<HttpTransport> transport;
    std::map<int, Callback> callbacks;
    std::vector<std::pair<int, HttpReply>> replies;
    int lastId = 0;
    bool online = true;
};

} // namespace orbrush
