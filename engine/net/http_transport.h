#pragma once

#include "engine/net/http.h"

namespace orbrush {

/// What carries requests out into the world, or to something that stands in for it. Called from one thread,
/// and none of its calls waits for the network.
class HttpTransport {
public:
    virtual ~HttpTransport() = default;
    virtual void Start(int id, const HttpRequest& request) = 0;
    /// No reply comes for that request any more.
    virtual void Cancel(int id) = 0;
    /// Hands over the replies that have come since the last call. Called once a frame.
    virtual std::vector<std::pair<int, HttpReply>> Collect() = 0;
};

} // namespace orbrush
