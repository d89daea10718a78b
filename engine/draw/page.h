#pragma once

#include "engine/draw/pixels.h"

#include <future>
#include <memory>
#include <string>
#include <vector>

namespace orbrush {

/// How the pictures of a baked page are put together anew in a smaller size.
struct PagePlan {
    struct Part {
        PixelArea from, to;          // on the baked page, and on the new one
        float left = 0, top = 0;     // where the new part begins, in pixels of the baked one
        float width = 0, height = 0; // and how much of it it shows
        bool isCutLeft = false, isCutTop = false, isCutRight = false,
             isCutBottom = false; // of a larger picture
    };
    std::vector<Part> parts;
    PictureSize size{0, 0};
};

/// The pixels of many pictures: a baked file that is read when it is first needed, or made at run time.
class Page {
public:
    /// Without a plan it is taken as baked.
    explicit Page(std::string file, std::shared_ptr<const PagePlan> plan = nullptr)
        : file(std::move(file)), plan(std::move(plan)) {}
    explicit Page(Pixels made) : pixels(std::make_shared<const Pixels>(std::move(made))) {}

    /// Reads it now when nobody did before. Whoever keeps the result may go on using it.
    const std::shared_ptr<const Pixels>& Get();
    /// Begins to read it on another thread, which gives way to all others when nobody waits for it yet.
    void Preload(bool isForLater = false);
    /// Whether Get() would answer at once.
    bool IsReady() const;
    /// Frees what can be read again.
    void Drop();
    /// Frees what will never be shown again, whoever still holds the picture.
    void Discard() { pixels = std::make_shared<const Pixels>(); }
    /// Of what was read by now, whoever did so.
    size_t Bytes();
    long lastUsed = 0; // the number of the picture that it was drawn in

private:
    std::string file;
    std::shared_ptr<const PagePlan> plan;
    std::shared_ptr<const Pixels> pixels;
    std::future<std::shared_ptr<const Pixels>> coming;
};

} // namespace orbrush
