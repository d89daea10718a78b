#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace orbrush {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

/// The first value of a header, its name in any letter case; empty when it isn't there.
std::string FindHeader(const HttpHeaders& headers, std::string_view name);

struct HttpRequest {
    std::string url;
    std::string method = "GET"; ///< or HEAD, or POST
    HttpHeaders headers{};
    std::string body{}; ///< sent as it is, by POST only
    double timeoutSeconds = 15;
    size_t maxBytes = 64 << 20; ///< a longer reply fails
};

enum class HttpError {
    None,
    Connection, ///< no whole reply: no network, unknown host, bad certificate, time-out, too long
    Protocol,   ///< a reply that says that it failed: status 400 and up, or a redirect that wasn't followed
};

struct HttpReply {
    HttpError error = HttpError::None;
    std::string errorText{}; ///< for logs; empty when all went well
    int status = 0;
    HttpHeaders headers{};
    std::string body{};

    bool Succeeded() const { return error == HttpError::None; }
    std::string Header(std::string_view name) const { return FindHeader(headers, name); }

    /// Fills in the error that the status tells of.
    void CheckStatus();

    static HttpReply ConnectionFailure(std::string text) { return {HttpError::Connection, std::move(text)}; }
};

} // namespace orbrush
