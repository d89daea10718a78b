#include "game/spare/core/web_cacher.h"

#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"

namespace orbrush {

void WebCacher::Response::Describe(Members& m) {
    m.Add("response", &Response::response);
    m.Add("expiry", &Response::expiry);
}

bool WebCacher::Response::IsExpired() const {
    return expiry <= ZibUnbiasedTime::UtcNow();
}

void WebCacher::Read() {
    CachedRequests = ZibJsonConvert::DeserializeObscuredPrefs<decltype(CachedRequests)>(PP_KEY);
    std::erase_if(CachedRequests, [](const auto& entry) { return entry.second.IsExpired(); });
}

void WebCacher::Save() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY, CachedRequests);
}

bool WebCacher::HasCache(const std::string& requestKey) const {
    const auto found = CachedRequests.find(requestKey);
    return found != CachedRequests.end() && !found->second.IsExpired();
}

std::optional<std::string> WebCacher::GetCache(const std::string& requestKey) const {
    return HasCache(requestKey) ? std::optional(CachedRequests.at(requestKey).response) : std::nullopt;
}

void WebCacher::AddToCache(const std::string& requestKey, const std::string& response, double hours) {
    CachedRequests[requestKey] = {response, ZibUnbiasedTime::UtcNow() + TimeSpan::FromHours(hours)};
}

} // namespace orbrush
