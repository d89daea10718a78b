#pragma once

#include "engine/base/date_time.h"
#include "game/core/singleton.h"

#include <map>
#include <optional>
#include <string>

namespace orbrush {

class Members;

/// Keeps replies to requests for some hours, by a key of the caller's. Written when the window is left.
class WebCacher : public ZibSingleton<WebCacher> {
public:
    bool HasCache(const std::string& requestKey) const;
    std::optional<std::string> GetCache(const std::string& requestKey) const;
    void AddToCache(const std::string& requestKey, const std::string& response, double hours);

    void Init() override { Read(); }
    void RefreshPause() override { Read(); }
    void Save() override;

private:
    static constexpr const char* PP_KEY = "WebCacher.CachedRequests";

    struct Response {
        std::string response;
        DateTime expiry; // on the trusted clock
        bool IsExpired() const;
        static void Describe(Members& members);
    };
    void Read();

    std::map<std::string, Response> CachedRequests;
};

} // namespace orbrush
