#pragma once

#include "platform/social_network/social_network.h"

#include <functional>
#include <string>

namespace orbrush {

struct ZibFbResult {
    bool IsSuccess = false;
    std::string Data; // the reply's text
};

/// Requests to the social network whose replies are kept for some hours. A failure isn't: the next call asks
/// again.
class ZibFbAPI {
public:
    static void API(const std::string& query, SocialNetwork::Method method,
                    std::function<void(const ZibFbResult&)> callback, double cacheHours);
    /// By which a reply is kept.
    static std::string GetQueryKey(const std::string& query, SocialNetwork::Method method);
};

} // namespace orbrush
