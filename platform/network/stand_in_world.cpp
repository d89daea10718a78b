#include "platform/network/stand_in_world.h"

#include "engine/app/application.h"
#include "engine/net/stand_in_transport.h"

#include <cstdio>

namespace orbrush {

std::string FormatHttpDate(DateTime utc) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    constexpr const char* MONTHS[] = {"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                      "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    char text[64];
    std::snprintf(text, sizeof text, "%s, %02d %s %04d %02d:%02d:%02d GMT", DAYS[utc.DayOfWeek()], utc.Day(),
                  MONTHS[utc.Month() - 1], utc.Year(), utc.Hour(), utc.Minute(), utc.Second());
    return text;
}

std::unique_ptr<HttpTransport> MakeStandInWorld(DateTime startsAt) {
    return MakeStandInWorld([startsAt] { return startsAt + TimeSpan::FromSeconds(App().clock.realTime); });
}

std::unique_ptr<HttpTransport> MakeStandInWorld(std::function<DateTime()> now) {
    return std::make_unique<StandInTransport>([now](const HttpRequest& request) {
        return HttpReply{.status = request.method == "HEAD" ? 200 : 404,
                         .headers = {{"Date", FormatHttpDate(now())}}};
    });
}

} // namespace orbrush
