/*
 * Keeps a callback for each open request and hands it the reply in Deliver. Failures for want of a
 * network wait in a list of their own and take the same way, so callbacks never run inside Send or
 * SetOnline.
 */
#include "engine/net/http_client.h"

#include "engine/net/curl_transport.h"
#include "engine/object/guard.h"

#include <iterator>

namespace orbrush {

HttpClient::HttpClient(std::unique_ptr<HttpTransport> transport)
    : transport(transport ? std::move(transport) : std::make_unique<CurlTransport>()) {}

int HttpClient::Send(const HttpRequest& request, Callback callback) {
    int id = ++lastId;
    callbacks[id] = std::move(callback);
    if (!online)
        FailOffline(id);
    else
        transport->Start(id, request);
    return id;
}

void HttpClient::Cancel(int id) {
    // False for finished or unknown ids, which the transport then never hears of.
    if (callbacks.erase(id))
        transport->Cancel(id);
}

void HttpClient::Deliver() {
    auto arrived = transport->Collect();
    // Taken out first, since a callback may send while offline and add to the list; that failure
    // comes with the next Deliver.
    auto ready = std::exchange(replies, {});
    std::move(arrived.begin(), arrived.end(), std::back_inserter(ready));
    for (auto& [id, reply] : ready) {
        auto found = callbacks.find(id);
        if (found == callbacks.end())
            continue; // cancelled, maybe by the callback before
        Callback callback = std::move(found->second);
        // Erased before the call, so that a second reply for this id finds nothing.
        callbacks.erase(found);
        Guarded("the handler of an HTTP reply", [&] { callback(reply); });
    }
}

void HttpClient::SetOnline(bool value) {
    if (online && !value)
        for (auto& [id, callback] : callbacks) {
            transport->Cancel(id);
            FailOffline(id);
        }
    online = value;
}

void HttpClient::FailOffline(int id) {
    replies.emplace_back(id, HttpReply::ConnectionFailure("No network."));
}

} // namespace orbrush
