#pragma once

#include "engine/draw/pixels.h"

#include <future>
#include <memory>
#include <optional>
#include <string>

namespace orbrush {

class PictureFile;

/// How a baked picture becomes smaller.
struct Shrinking {
    PictureSize size;            // its new one
    float left = 0, top = 0;     // where the new one begins, in pixels of the baked one
    float width = 0, height = 0; // and how much of it it shows
    bool isCutLeft = false, isCutTop = false, isCutRight = false, isCutBottom = false; // of a larger picture
};

/// Where a baked picture is packed in its file.
struct PackedPixels {
    std::shared_ptr<PictureFile> file;
    size_t begin = 0, length = 0; // in bytes
    PictureSize size;             // with a border of one pixel around it
    std::optional<Shrinking> shrinking = {};
};

/// The pixels of a picture and of those that were cut out of it, with a border of one pixel: unpacked when
/// they are first needed, or made at run time.
class Page {
public:
    explicit Page(PackedPixels packed) : packed(std::move(packed)) {}
    explicit Page(Pixels made) : pixels(std::make_shared<const Pixels>(std::move(made))) {}

    /// Unpacks them now when nobody did before. Whoever keeps the result may go on using it.
    const std::shared_ptr<const Pixels>& Get();
    /// Has other threads do what would take long, such as to read the disk. They give way to all others when
    /// nobody waits for it yet.
    void Preload(bool isForLater = false);
    /// Whether Get() would answer soon: a small picture is unpacked at once.
    bool IsReady() const;
    /// Whether they are there.
    bool IsUnpacked() const;
    /// Frees what can be unpacked again.
    void Drop();
    /// Frees what will never be shown again, whoever still holds the picture.
    void Discard() { pixels = std::make_shared<const Pixels>(); }
    /// Of what was unpacked by now, whoever did so.
    size_t Bytes();
    long lastUsed = 0; // the number of the picture that it was drawn in

private:
    bool IsLarge() const;

    PackedPixels packed;
    std::shared_ptr<const Pixels> pixels;
    std::future<std::shared_ptr<const Pixels>> coming;
};

} // namespace orbrush
