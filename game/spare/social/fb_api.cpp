/*
 * Answers a request from WebCacher if it holds the reply, and otherwise sends it and keeps a
 * successful reply for the hours the caller gives.
 */
#include "game/spare/social/fb_api.h"

#include "game/core/log.h"
#include "game/spare/core/web_cacher.h"

namespace orbrush {

std::string ZibFbAPI::GetQueryKey(const std::string& query, SocialNetwork::Method method) {
    // The method's number is the index, so the order has to match SocialNetwork::Method.
    constexpr const char* METHODS[] = {"GET", "POST", "DELETE"};
    return METHODS[int(method)] + std::string("|||||") + query;
}

void ZibFbAPI::API(const std::string& query, SocialNetwork::Method method,
                   std::function<void(const ZibFbResult&)> callback, double cacheHours) {
    const std::string key = GetQueryKey(query, method);
    // On a hit the callback runs before API returns, so callers can't count on a later answer.
    if (const auto cached = WebCacher::Instance()->GetCache(key))
        return callback({true, *cached});
    App().Service<SocialNetwork>().Request(query, method, [=](const SocialResult& result) {
        if (!result.Succeeded()) {
            ZibLog::Warn("Fb Error: " + result.error + " for " + query);
            return callback({});
        }
        WebCacher::Instance()->AddToCache(key, result.reply, cacheHours);
        callback({true, result.reply});
    });
}

} // namespace orbrush
