#pragma once

#include "game/core/singleton.h"

#include <functional>
#include <string>

namespace orbrush {

/// Small tables from the web.
class DownloadText : public ZibSingleton<DownloadText> {
public:
    using Callback = std::function<void(const std::string& text)>;

    /// A path alone is the makers' service's. Calls back only when the text has come. With `dailyRefresh`, no
    /// cache on the way gives an older one than today's.
    void Download(const std::string& url, Callback onSuccess, bool dailyRefresh);

private:
    static constexpr int CLIENT_TIMEOUT = 15;
    static constexpr double MAX_WAIT_SEC = 5;

    Routine Fetch(std::string url, Callback onSuccess);

    bool isDownloading = false;
};

} // namespace orbrush
