#include "engine/net/http_date.h"

#include <curl/curl.h>

namespace orbrush {

std::optional<DateTime> ReadHttpDate(const std::string& header) {
    const time_t seconds = curl_getdate(header.c_str(), nullptr);
    if (seconds < 0 || header.size() < 25)
        return std::nullopt;
    const DateTime date = DateTime::FromUnix(double(seconds));
    // The 31st of November is read as the 1st of December: the day and the time must be those that stand
    // there.
    const std::string text = FormatText(date);
    const bool isThere =
        header.substr(5, 2) == text.substr(8, 2) && header.substr(17, 8) == text.substr(11, 8);
    return isThere ? std::optional(date) : std::nullopt;
}

} // namespace orbrush
