#include "game/core/net/download_text.h"

#include "engine/net/http_client.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/string_lib.h"

namespace orbrush {

void DownloadText::Download(const std::string& url, Callback onSuccess, bool dailyRefresh) {
    if (url.empty())
        ZibLog::Error("DownloadText. Download: url is empty");
    else if (url[0] == '/')
        ZibLog::Dbg("No server is set that could have " + url);
    else
        StartRoutine(Fetch(dailyRefresh ? ZibStringLib::RandomizeDaily(url) : url, std::move(onSuccess)));
}

Routine DownloadText::Fetch(std::string url, Callback onSuccess) {
    ZibLog::Dbg("Downloading text file  at: " + WithoutQuery(url));
    const double longEnough = App().clock.gameTime + MAX_WAIT_SEC;
    co_await Until([this, longEnough] { return !isDownloading || App().clock.gameTime >= longEnough; });
    isDownloading = true;
    App().http->Send({.url = url, .timeoutSeconds = CLIENT_TIMEOUT}, [self = Ref<DownloadText>(this), url,
                                                                      onSuccess](const HttpReply& reply) {
        if (self)
            self->isDownloading = false;
        if (reply.error == HttpError::Protocol)
            ZibLog::Error(WithoutQuery(url) + " Failed to download text: " + reply.errorText);
        if (reply.Succeeded() && onSuccess)
            onSuccess(reply.body);
    });
}

} // namespace orbrush
