#pragma once

#include "engine/draw/picture.h"
#include "game/core/singleton.h"

#include <functional>
#include <map>
#include <string>

namespace orbrush {

struct HttpReply;

/// Pictures from the web: faces of friends, advertised games. They are kept on the disk, and asked for again
/// after some days.
class DownloadImage : public ZibSingleton<DownloadImage> {
public:
    /// Gets an empty picture when there is none to be had.
    using Callback = std::function<void(const Picture& picture)>;

    /// With `memory` it is also kept for the rest of the run. May call at once; and twice, when an old
    /// picture serves until the new one is here.
    void Download(const std::string& url, Callback downloaded, bool memory = false);
    /// Calls only with a picture.
    void DownloadValid(const std::string& url, Callback downloaded, bool memory = false);
    static bool IsValidTex2D(const Picture& picture) { return picture && picture->fullWidth > 15; }

    /// Forgets all pictures on the disk.
    void Clear();

    void OnStarted() override;

private:
    static constexpr int MAX_CACHE_HOURS = 120;
    static constexpr int MAX_DAYS = 15;
    static constexpr double MAX_WAIT_SEC = 10;
    static constexpr int CLIENT_TIMEOUT = 15;

    struct Cached {
        Picture picture;
        bool isFresh = false;
    };
    Cached ReadFromCache(const std::string& url, bool memory);
    Routine Fetch(std::string url, Callback downloaded, bool memory, bool hasOldOne);
    void Arrived(const std::string& url, const HttpReply& reply, const Callback& downloaded, bool memory,
                 bool hasOldOne);

    std::map<std::string, Picture> memCache;
    bool isDownloading = false;
};

} // namespace orbrush
