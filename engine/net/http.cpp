/*
 * Looks up headers and turns a reply's status into an error.
 */
#include "engine/net/http.h"

#include <strings.h>

namespace orbrush {

std::string FindHeader(const HttpHeaders& headers, std::string_view name) {
    // The sizes are compared first, so that "Content" doesn't match "Content-Type".
    for (auto& [key, value] : headers)
        if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0)
            return value;
    return {};
}

void HttpReply::CheckStatus() {
    // 304 is no failure: it has no other address to go to.
    bool redirect = status >= 300 && status < 400 && status != 304;
    if (status < 400 && !redirect)
        return;
    error = HttpError::Protocol;
    errorText = "The server answered with status " + std::to_string(status) + ".";
}

} // namespace orbrush
