/*
 * Fetches texts over HTTP and passes the body on if the request succeeds; after a failure the
 * caller hears nothing. Download refuses an empty address and applies the daily variation, then
 * Fetch completes a bare path with the service's address, waits its turn by isDownloading and
 * sends.
 */
#include "game/core/net/download_text.h"

#include "engine/net/http_client.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/string_lib.h"
#include "platform/back_end/service_line.h"

namespace orbrush {

void DownloadText::Download(const std::string& url, Callback onSuccess, bool dailyRefresh) {
    if (url.empty())
        ZibLog::Error("DownloadText. Download: url is empty");
    else
        StartRoutine(Fetch(dailyRefresh ? ZibStringLib::RandomizeDaily(url) : url, std::move(onSuccess)));
}

Routine DownloadText::Fetch(std::string url, Callback onSuccess) {
    const bool isOfService = url[0] == '/';
    if (isOfService) {
        // Must stay a reference: the wait below looks at it again and again until the address is
        // filled in, and a copy would stay empty. This wait has no time limit.
        const std::string& service = App().Service<ServiceLine>().Address();
        co_await Until([&service] { return !service.empty(); }); // it may still be starting
        url = service + url;
    }
    ZibLog::Dbg("Downloading text file  at: " + WithoutQuery(url));
    const double longEnough = App().clock.gameTime + MAX_WAIT_SEC;
    // After 5 s of game time it sends even if another request is still under way.
    co_await Until([this, longEnough] { return !isDownloading || App().clock.gameTime >= longEnough; });
    isDownloading = true;
    App().http->Send({.url = url, .timeoutSeconds = CLIENT_TIMEOUT},
                     [self = Ref<DownloadText>(this), url, isOfService, onSuccess](const HttpReply& reply) {
                         constexpr int MISSING = 404;
                         if (self)
                             self->isDownloading = false;
                         // A 404 from the service only means that it has nothing under this path,
                         // so it isn't logged as an error. From other hosts it is.
                         const bool isNoNews = isOfService && reply.status == MISSING;
                         if (reply.error == HttpError::Protocol && !isNoNews)
                             ZibLog::Error(WithoutQuery(url) +
                                           " Failed to download text: " + reply.errorText);
                         if (reply.Succeeded() && onSuccess)
                             onSuccess(reply.body);
                     });
}

} // namespace orbrush
