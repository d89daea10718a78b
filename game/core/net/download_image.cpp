/*
 * Finds pictures by address in memory, on the disk or on the web, and hands them to a callback.
 * Download answers from the cache and starts Fetch if nothing fresh is there; Fetch waits its
 * turn, looks in the cache again and sends a request, whose reply Arrived stores and delivers.
 * Both share isDownloading, which makes requests queue up. The disk folder is emptied from time to
 * time when the component starts.
 */
#include "game/core/net/download_image.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/draw/image_file.h"
#include "engine/net/http_client.h"
#include "game/core/log.h"
#include "game/core/net/addresses.h"
#include "game/core/store/preferences.h"
#include "game/core/time/mended_dates.h"

#include <chrono>
#include <filesystem>

namespace orbrush {
namespace {

constexpr const char* LAST_CLEAN = "LastClean";

std::filesystem::path Folder() {
    return std::filesystem::path(App().options.saves) / "img";
}

/// Two addresses may differ in an id behind the "?" only.
std::filesystem::path FileOf(const std::string& url) {
    // The hash turns an address of any length into a name of fixed length, without slashes or
    // other signs that a file name can't hold.
    return Folder() / ToHex(Sha256(url));
}

Picture Decode(const std::string& bytes, const std::string& url) {
    const std::optional<Pixels> pixels = DecodeImage(bytes);
    return pixels ? MakePicture(*pixels, 1, WithoutQuery(url)) : Picture();
}

// Files carry the device's time as the game knows it, so that their age can be told by it.

DateTime WrittenAt(const std::filesystem::path& file) {
    // The file clock may count from another start than the system clock, so the time is converted
    // before it is read as Unix seconds.
    const auto time = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(file));
    return DateTime::FromUnix(std::chrono::duration<double>(time.time_since_epoch()).count());
}

void Write(const std::filesystem::path& file, const std::string& bytes) {
    std::filesystem::create_directories(file.parent_path());
    WriteWhole(file, bytes);
    const std::chrono::sys_seconds now(std::chrono::seconds(int64_t(App().DeviceTime().ToUnix())));
    // Must come after the writing, which stamps the file with the system's own time.
    std::filesystem::last_write_time(file, std::chrono::file_clock::from_sys(now));
}

// Turns a disk error into a warning, so that a picture can still be delivered without its file.
// What follows the failing step inside `useDisk` is skipped.
template <class F> void WithWarning(F useDisk) {
    try {
        useDisk();
    } catch (const std::exception& error) {
        ZibLog::Warn(std::string("Error when image caching: ") + error.what());
    }
}

} // namespace

void DownloadImage::OnStarted() {
    // On the first run there is no stored date and `now` stands in for it, so nothing is cleared;
    // the date is then stored, and the MAX_DAYS count from there.
    const DateTime now = App().DeviceTime().ToLocal();
    if (IsLongAgo(ZibPlayerPrefs::GetDate(LAST_CLEAN, now), now, TimeSpan::FromDays(MAX_DAYS)))
        Clear();
    else if (!ZibPlayerPrefs::HasKey(LAST_CLEAN))
        ZibPlayerPrefs::SetDate(LAST_CLEAN, now);
}

void DownloadImage::Clear() {
    WithWarning([] {
        if (std::filesystem::exists(Folder()))
            ZibLog::Warn("Deleting: " + Folder().string());
        std::filesystem::remove_all(Folder());
    });
    // Set even if the deleting failed, so the next try comes after another MAX_DAYS and not at
    // each start. Pictures in memory stay.
    ZibPlayerPrefs::SetDate(LAST_CLEAN, App().DeviceTime().ToLocal());
}

DownloadImage::Cached DownloadImage::ReadFromCache(const std::string& url, bool memory) {
    // What is in memory counts as fresh for the rest of the run, whatever its age.
    if (const auto known = memCache.find(url); known != memCache.end())
        return {known->second, true};
    Cached cached;
    WithWarning([&] {
        const std::filesystem::path file = FileOf(url);
        const std::optional<std::string> bytes = ReadFile(file);
        if (!bytes || !IsValidTex2D(cached.picture = Decode(*bytes, url)))
            return;
        // With a limit of 120 hours, a file written 100 hours ago is fresh. One of 130 hours is
        // still returned, but as not fresh, so that it can be shown while a new one is fetched.
        cached.isFresh =
            !IsLongAgo(WrittenAt(file), App().DeviceTime(), TimeSpan::FromHours(MAX_CACHE_HOURS));
        // An old picture must not get into memory: it would pass for fresh there and never be
        // replaced during the run.
        if (cached.isFresh && memory)
            memCache[url] = cached.picture;
    });
    return cached;
}

void DownloadImage::Download(const std::string& url, Callback downloaded, bool memory) {
    if (url.empty() || !downloaded) {
        ZibLog::Error("DownloadImageInternal- Download: url is empty");
        if (downloaded)
            downloaded({});
        return;
    }
    const Cached cached = ReadFromCache(url, memory);
    // The last argument tells Arrived that the caller gets an old picture here, so a failed
    // request needn't report an empty one.
    if (!cached.isFresh)
        StartRoutine(Fetch(url, downloaded, memory, bool(cached.picture)));
    if (cached.picture)
        downloaded(cached.picture);
}

void DownloadImage::DownloadValid(const std::string& url, Callback downloaded, bool memory) {
    // The wrapper is never empty itself, so a missing callback passes Download's check and is
    // caught here instead.
    const auto passOn = [downloaded](const Picture& picture) {
        if (picture && downloaded)
            downloaded(picture);
    };
    Download(url, passOn, memory);
}

// The address is taken by value because the routine is suspended and may outlive the caller's
// string.
Routine DownloadImage::Fetch(std::string url, Callback downloaded, bool memory, bool hasOldOne) {
    ZibLog::Dbg("Downloading image file  at: " + WithoutQuery(url));
    const double longEnough = App().clock.gameTime + MAX_WAIT_SEC;
    // Waits for 10 s of game time at most and then sends anyway. As a request may take 15 s, two
    // can be under way at once.
    co_await Until([this, longEnough] { return !isDownloading || App().clock.gameTime >= longEnough; });
    const Cached cached = ReadFromCache(url, memory);
    if (cached.isFresh) { // the one before us wanted the same
        downloaded(cached.picture);
        co_return;
    }
    isDownloading = true;
    App().http->Send(
        {.url = url, .timeoutSeconds = CLIENT_TIMEOUT},
        [self = Ref<DownloadImage>(this), url, downloaded, memory, hasOldOne](const HttpReply& reply) {
            if (self)
                self->Arrived(url, reply, downloaded, memory, hasOldOne);
        });
}

void DownloadImage::Arrived(const std::string& url, const HttpReply& reply, const Callback& downloaded,
                            bool memory, bool hasOldOne) {
    // Comes first, so that the next waiting Fetch may go on however this request ended.
    isDownloading = false;
    if (reply.error == HttpError::Protocol)
        ZibLog::Error(WithoutQuery(url) + " Failed to download image: " + reply.errorText);
    const Picture picture = reply.Succeeded() ? Decode(reply.body, url) : Picture();
    if (IsValidTex2D(picture)) {
        if (memory)
            memCache[url] = picture;
        // Stores the bytes as they came, since ReadFromCache decodes them again.
        WithWarning([&] { Write(FileOf(url), reply.body); });
        downloaded(picture);
        return;
    }
    if (reply.Succeeded())
        ZibLog::Warn("Invalid photo downloaded: " + WithoutQuery(url));
    if (!hasOldOne) // that one is still good to look at
        downloaded({});
}

} // namespace orbrush
